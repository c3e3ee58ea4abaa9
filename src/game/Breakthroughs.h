#pragma once

#include <vector>

#include "game/Rewards.h"
#include "game/Servants.h"

// The breakthroughs of servants, rows of the table "st_breakthrough". The church takes them back.
namespace Breakthroughs {

constexpr Servants::Attributes gain = {1200, 0, 0, 140, 185};  // of each

bool raise(Record& servant);  // pays for the next one, or tells what is missing

std::vector<Reward> spentOn(const Record& servant);
void takeBack(Record& servant);  // and returns what they took

}  // namespace Breakthroughs
