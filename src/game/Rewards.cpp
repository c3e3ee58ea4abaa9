/*
 * Turns the reward text of table rows into item and amount pairs and moves such pairs in or out of
 * the player's stock. Rows are read by rewardOf and rewardsOf, and the results go to pay as a
 * price or to giveRewards and giveInPassing as a gain. Both directions end in RoleData, which
 * sorts out currencies and plain items.
 */
#include "game/Rewards.h"

#include <algorithm>
#include <cstdio>

#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"

// Text without a leading number, such as "-", leaves both values at 0, which asText writes as "-"
// again.
Reward rewardOf(const std::string& text) {
  Reward reward = {0, 0};
  // One value read means the amount was left out: "10016" becomes item 10016, amount 1.
  if (std::sscanf(text.c_str(), "%d x%d", &reward.item, &reward.amount) == 1) reward.amount = 1;
  return reward;
}

std::string asText(Reward reward) {
  return reward.amount ? std::to_string(reward.item) + " x" + std::to_string(reward.amount) : "-";
}

// Numbering starts at 1 and stops at the first gap, so a row with "reward1" and "reward3" yields
// one reward.
std::vector<Reward> rewardsOf(const Record& row, const std::string& name) {
  std::vector<Reward> rewards;
  for (int i = 1; row.has(name + std::to_string(i)); ++i)
    rewards.push_back(rewardOf(row.text(name + std::to_string(i))));
  return rewards;
}

std::string asWords(Reward reward) {
  return itemRecord(reward.item).text("name") + "×" + std::to_string(reward.amount);
}

// Items keep the order in which they first appear.
std::vector<Reward> summed(const std::vector<Reward>& rewards) {
  std::vector<Reward> sums;
  for (const Reward& reward : rewards) {
    auto same = std::find_if(sums.begin(), sums.end(),
                             [&reward](const Reward& sum) { return sum.item == reward.item; });
    if (same == sums.end()) {
      sums.push_back(reward);
    } else {
      same->amount += reward.amount;
    }
  }
  return sums;
}

// Stops at the first part that falls short and tells of that one alone. Each part is compared with
// the whole stock, so a price should name an item once.
bool canPay(const std::vector<Reward>& price) {
  for (const Reward& part : price) {
    if (RoleData::get().amount(part.item) >= part.amount) continue;
    Notices::tell({Notice::Kind::Missing, "", part.item, {}});
    return false;
  }
  return true;
}

bool pay(const std::vector<Reward>& price) {
  // The whole price is checked before anything is taken, so a refused payment costs nothing.
  if (!canPay(price)) return false;
  for (const Reward& part : price) RoleData::get().gain(part.item, -part.amount);
  return true;
}

void giveRewards(const std::vector<Reward>& rewards, const std::string& message) {
  if (rewards.empty()) return;
  for (const Reward& reward : rewards) RoleData::get().gain(reward.item, reward.amount);
  Notices::tell({Notice::Kind::Won, message, 0, rewards});
}

void giveInPassing(const std::vector<Reward>& rewards) {
  std::string told;
  for (const Reward& reward : rewards) {
    RoleData::get().gain(reward.item, reward.amount);
    told += (told.empty() ? "" : "　") + asWords(reward);
  }
  Notices::say(Language::text("main", "gained", {told}));
}
