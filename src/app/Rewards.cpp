/*
 * Reads rewards and prices from table texts, moves them in or out of the player's data and shows
 * what was won. A price and a reward share one type, so pay() is a gain of negative amounts.
 * showRewards() only displays; giveRewards() is the one that also hands over.
 */
#include "app/Rewards.h"

#include <algorithm>
#include <cstdio>

#include "app/KQutil.h"
#include "app/Language.h"
#include "app/Pieces.h"
#include "app/RoleData.h"
#include "app/ScreenLayer.h"
#include "app/Shortage.h"
#include "app/Windows.h"
#include "app/makeRoom.h"

namespace {

constexpr float rowWidth = 500;  // inside the frame
constexpr float step = 118;      // from icon to icon

}  // namespace

Reward rewardOf(const std::string& text) {
  Reward reward = {0, 0};
  // "2 x100" gives item 2 and amount 100; a part that cannot be read stays 0.
  std::sscanf(text.c_str(), "%d x%d", &reward.item, &reward.amount);
  return reward;
}

std::vector<Reward> rewardsOf(const Record& row) {
  std::vector<Reward> rewards;
  // Counting ends at the first missing number, so a row with "reward1" and "reward3" yields one
  // reward.
  for (int i = 1; row.has("reward" + std::to_string(i)); ++i)
    rewards.push_back(rewardOf(row.text("reward" + std::to_string(i))));
  return rewards;
}

bool pay(const std::vector<Reward>& price) {
  RoleData& player = RoleData::get();
  // The whole price is checked before anything is taken, so a refusal leaves the player's data as
  // it was.
  for (const Reward& part : price) {
    if (player.amount(part.item) >= part.amount) continue;
    const char* currency = RoleData::currencyOf(part.item);
    currency ? Shortage::show(currency) : openWindow("ItemEarn " + std::to_string(part.item));
    return false;
  }
  for (const Reward& part : price) player.gain(part.item, -part.amount);
  return true;
}

void giveRewards(const std::vector<Reward>& rewards) {
  for (const Reward& reward : rewards) RoleData::get().gain(reward.item, reward.amount);
  showRewards(rewards);
}

void showRewards(const std::vector<Reward>& rewards, const std::string& message) {
  if (rewards.empty()) return;
  auto window = std::make_shared<ScreenLayer>("GeneralUIall/GeneralUIView_rewardConfirm");
  bool one = rewards.size() == 1;
  auto& name = window->uimap.at<Label>("Text_name_N");
  name.setText(one ? itemRecord(rewards[0].item).text("name") : Language::text("tips", "rewards"));
  fitWidth(name, rowWidth);
  auto& text = window->uimap.at<Label>("Text_tip_N");
  text.setText(message);
  fitWidth(text, rowWidth);

  Node* icon = &window->uimap.at("ProjectNode_rewardIcon");
  float y = icon->position().y, count = static_cast<float>(rewards.size());
  // Three icons take 354 and keep their size; five would take 590 and shrink to about 0.85, which
  // sets them 100 apart.
  float scale = std::min(1.0f, rowWidth / (count * step));
  for (size_t i = 0; i < rewards.size(); ++i) {
    // The layout brings the first icon, and the others are added beside it.
    if (i > 0) icon = window->uimap.root->add(KQutil::createSceneNode("ItemIcon").root);
    showItem(*icon, rewards[i].item, {.amount = rewards[i].amount});
    icon->setScale(scale);
    // Centred on 0: three icons stand at -118, 0 and 118.
    icon->setPosition({(static_cast<float>(i) - (count - 1) / 2) * step * scale, y});
  }
  openWindow(window);
}
