#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

struct Reward {
  int item;
  int amount = 1;
};

// "2 x100" as tables write it; "10016" alone is one.
Reward rewardOf(const std::string& text);
std::string asText(Reward reward);  // the same way; "-" when there is none, which hides an icon
// All that a table's row holds as "reward1", "reward2" and so on, or under another name.
std::vector<Reward> rewardsOf(const Record& row, const std::string& name = "reward");

std::string asWords(Reward reward);                              // "金币×5000"
std::vector<Reward> summed(const std::vector<Reward>& rewards);  // each item once

// Whether the player has the means; tells what is missing otherwise.
bool canPay(const std::vector<Reward>& price);
// Takes a price from the player. Without the means it tells what is missing and answers false.
bool pay(const std::vector<Reward>& price);

// Hands the player the rewards and tells of them.
void giveRewards(const std::vector<Reward>& rewards, const std::string& message = "");
void giveInPassing(const std::vector<Reward>& rewards);  // with words that float by
