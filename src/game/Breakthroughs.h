#pragma once

#include <vector>

#include "game/Rewards.h"

// The church takes servants' breakthroughs back and returns what they took.
namespace Breakthroughs {

std::vector<Reward> spentOn(const Record& servant);
void takeBack(Record& servant);

}  // namespace Breakthroughs
