#pragma once

#include <string>
#include <vector>

struct Reward {
  int item;
  int amount = 1;
};

// Shows what the player has won until OK is tapped. The message is a line below the items.
void showRewards(const std::vector<Reward>& rewards, const std::string& message = "");
