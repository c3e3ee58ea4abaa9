#pragma once

#include <vector>

#include "game/Rewards.h"

// Pieces of equipment and treasures are put together from lesser ones, which may themselves be put together.
namespace Compounding {

// What one takes. Whoever has all its fragments needs nothing else; empty for what cannot be made.
std::vector<Reward> partsOf(int item);
int goldFor(int item);  // that comes on top
bool hasParts(int item);
bool make(int item);  // and hands it to the player; without the means it tells what is missing

}  // namespace Compounding
