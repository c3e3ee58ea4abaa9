#include "app/Fight/SuccessLayer.h"

#include <algorithm>
#include <sstream>

#include "app/KQutil.h"
#include "app/shared/Pieces.h"
#include "engine/Motion.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/ScrollView.h"
#include "game/Growth.h"
#include "game/KqEventCenter.h"
#include "game/RoleData.h"

namespace {

constexpr float filling = 1.2f;   // seconds in which the experience bars fill
constexpr float entryStep = 107;  // between servants, and between rewards
constexpr size_t rewardsOnPage = 5;

}  // namespace

int starsWon(const std::vector<Fighter>& fighters) {
  auto fallen = std::count_if(fighters.begin(), fighters.end(),
                              [](const Fighter& fighter) { return fighter.side == 0 && fighter.life == 0; });
  return std::max(1, 3 - static_cast<int>(fallen));
}

std::string itemsOf(const std::vector<Reward>& rewards) {
  std::string items;
  for (const Reward& reward : rewards)
    items += std::to_string(reward.item) + ' ' + std::to_string(reward.amount) + ' ';
  return items;
}

SuccessLayer::SuccessLayer(const Record& fight, const std::vector<Fighter>& fighters)
    : ScreenLayer("FightResultUI/FightResultUIView_success") {
  RoleData& role = RoleData::get();
  fill(*uimap.root, "Image_master", "UI/icon/lihui/{icon_id}.png");
  fill(*uimap.root, "Text_ExpNumber", fight.text("exp"));
  fill(*uimap.root, "Text_CoinNumber", "+" + fight.text("gold"));
  uimap.at<Armature>("shenglixingxing").play("xing" + std::to_string(starsWon(fighters)), true);
  trainPlayer(fight.number("exp"));
  trainServants(fighters, fight.number("servant_exp"));
  role.change("gold", fight.number("gold"));
  earn(fight.text("items"));
}

void SuccessLayer::trainPlayer(double exp) {
  Record& player = RoleData::get().player_info;
  tween(*uimap.root, filling, [this, before = player, exp](float t) {
    Growth growth = growthOf(before, exp * t);
    uimap.at<Label>("Text_levelNumber").setText(std::to_string(growth.level));
    uimap.at<ProgressBar>("LoadingBar").setPercent(growth.percent());
    uimap.at<AtlasLabel>("AtlasLabel_ExpFenzi").setText(std::to_string(static_cast<int>(growth.exp)));
    uimap.at<AtlasLabel>("AtlasLabel_ExpFenmu").setText(std::to_string(static_cast<int>(growth.needed)));
  });
  train(player, exp);
}

void SuccessLayer::trainServants(const std::vector<Fighter>& fighters, double exp) {
  float x = entryStep / 2;
  for (Record& servant : RoleData::get().servants) {
    int id = servant.whole("id");
    if (std::none_of(fighters.begin(), fighters.end(), [id](const Fighter& fighter) {
          return fighter.side == 0 && fighter.unit.static_id == id;
        }))
      continue;
    Layout entry = KQutil::createSceneNode("FightResultUI/FightResultUIView_servantExperience");
    entry.root->setPosition({x, 0});
    x += entryStep;
    uimap.at("Node_servant").add(entry.root);
    showHead(entry.at("ProjectNode_headIcon"), id);
    entry.at<Label>("Text_ExpNumber").setText(std::to_string(static_cast<int>(exp)));
    auto& level = entry.at<Label>("Text_level");
    auto& bar = entry.at<ProgressBar>("LoadingBar");
    Node &word = entry.at("Image_levelUp_01"), &arrow = entry.at("Image_levelUp_02");
    tween(*entry.root, filling, [&level, &bar, &word, &arrow, before = servant, exp](float t) {
      Growth growth = growthOf(before, exp * t);
      bool risen = growth.level > before.whole("level");
      level.setText(std::to_string(growth.level));
      bar.setPercent(growth.percent());
      word.setVisible(risen);
      arrow.setVisible(risen);
    });
    train(servant, exp);
  }
}

// `items` are pairs of an item and its amount.
void SuccessLayer::earn(const std::string& items) {
  auto& pages = uimap.at<PageView>("PageView_reward");
  std::istringstream pairs(items);
  Node* page = nullptr;
  size_t count = 0;
  for (int item, amount; pairs >> item >> amount; ++count) {
    RoleData::get().gain(item, amount);
    if (count % rewardsOnPage == 0) {
      auto next = std::make_shared<Node>();
      next->setSize(pages.size());
      next->setAnchor({0, 0});
      page = pages.add(next);
    }
    NodePtr icon = makeItemIcon(item, {.amount = amount});
    icon->setPosition(
        {entryStep * (static_cast<float>(count % rewardsOnPage) + 0.5f), pages.size().height / 2});
    icon->setScale(0.85f);
    page->add(icon);
  }
}
