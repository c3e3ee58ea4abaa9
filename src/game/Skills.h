#pragma once

#include <string>

#include "game/Record.h"

// The four skills of a servant, counted from 1. Its grade's colour unlocks them one after another.
namespace Skills {

constexpr int count = 4;
constexpr int normal = 1, further = 2, big = 3, super = 4;

int colourFor(int place);  // that unlocks it
bool unlocked(const Record& servant, int place);
int level(const Record& servant, int place);            // 0 while it is locked
int opened(const Record& before, const Record& after);  // the one that an advance has unlocked, or 0

const Record& row(int servant, int place);  // of the table "st_skill"
std::string icon(int servant, int place);

}  // namespace Skills
