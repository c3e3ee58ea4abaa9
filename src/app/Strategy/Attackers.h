#pragma once

#include <functional>
#include <vector>

#include "app/Record.h"

// The attackers on their way in this session; rows of the table "st_attacker" and those who appear later.
std::vector<Record>& attackers();
Record* findAttacker(int id);
int secondsLeft(const Record& attacker);  // until it is gone

// Fights one, or beats a weak one without a battle, and shows what that has brought. A beaten attacker leaves
// before `settled` runs.
void fightAttacker(int id, std::function<void()> settled);
void crushAttacker(int id, const std::function<void()>& settled);

// To be called after every victory in a stage: now and then an attacker appears.
void meetAttacker();
