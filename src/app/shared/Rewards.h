#pragma once

#include "game/Rewards.h"

// Shows what the player has won until OK is tapped. The message is a line below the items.
void showRewards(const std::vector<Reward>& rewards, const std::string& message = "");
