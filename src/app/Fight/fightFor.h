#pragma once

#include <functional>
#include <string>

// Opens the fight of that id of the table "st_fight"; `won` runs once the player has won it.
void fightFor(const std::string& fight, const std::function<void()>& won);
