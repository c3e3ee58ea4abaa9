#pragma once

#include <string>
#include <vector>

#include "app/Record.h"

struct Reward {
  int item;
  int amount = 1;
};

// "2 x100" as tables write it.
Reward rewardOf(const std::string& text);
// All that a table's row holds as "reward1", "reward2" and so on.
std::vector<Reward> rewardsOf(const Record& row);

// Takes a price from the player. Without the means it tells what is missing, or where to earn it, and answers
// false.
bool pay(const std::vector<Reward>& price);

// Hands the player the rewards and shows them.
void giveRewards(const std::vector<Reward>& rewards);
// Shows what the player has won until OK is tapped. The message is a line below the items.
void showRewards(const std::vector<Reward>& rewards, const std::string& message = "");
