#pragma once

#include <string>

#include "app/Rewards.h"

// The prompt for a currency of the player that is too low: "gold", "diamond" or "power".
namespace Shortage {

void show(const std::string& currency);

// Takes a price from the player. False, and nothing is taken, when there is too little: the player is told
// how to get more.
bool pay(const Reward& price);

}  // namespace Shortage
