/*
 * Fills the victory window from the battle's result and its spoils, then lets the experience bars
 * run. No growth is added up along the way: each step of a tween works it out afresh from the
 * record as it was before and the fraction of experience reached so far. Rising through several
 * levels therefore needs no code of its own here.
 */
#include "app/Fight/SuccessLayer.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/playEffect.h"
#include "engine/Motion.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/ScrollView.h"
#include "game/Growth.h"
#include "game/Servants.h"

namespace {

constexpr float filling = 1.2f;   // seconds in which the experience bars fill
constexpr float entryStep = 107;  // between servants, and between rewards
constexpr size_t rewardsOnPage = 5;

}  // namespace

SuccessLayer::SuccessLayer(const BattleResult& result, const Battles::Spoils& spoils)
    : ScreenLayer("FightResultUI/FightResultUIView_success") {
  fill(*uimap.root, "Image_master", "UI/icon/lihui/" + std::to_string(result.record.own.master_id) + ".png");
  fill(*uimap.root, "Text_ExpNumber", std::to_string(spoils.exp));
  fill(*uimap.root, "Text_CoinNumber", "+" + std::to_string(spoils.gold));
  auto& stars = uimap.at<Armature>("shenglixingxing");
  stars.play("xing" + std::to_string(Battles::stars(result)), true);
  // The gleams become siblings of the stars, because `position` is measured within the stars'
  // parent.
  for (const char* gleam : {"TX/TX_rotate", "TX/TX_littleStar"})
    playEffect(gleam, stars.parent() ? *stars.parent() : *uimap.root, stars.position());
  showPlayer(spoils);
  showServants(spoils);
  showItems(spoils.items);
}

void SuccessLayer::showPlayer(const Battles::Spoils& spoils) {
  // Copies the record and the amount, as the tween goes on after the caller's `spoils` may be
  // gone. With 300 points, t = 0.5 shows the growth by 150.
  tween(*uimap.root, filling, [this, before = spoils.player, exp = spoils.exp](float t) {
    Growth growth = growthOf(before, exp * t);
    uimap.at<Label>("Text_levelNumber").setText(std::to_string(growth.level));
    uimap.at<ProgressBar>("LoadingBar").setPercent(growth.percent());
    uimap.at<AtlasLabel>("AtlasLabel_ExpFenzi").setText(std::to_string(static_cast<int>(growth.exp)));
    uimap.at<AtlasLabel>("AtlasLabel_ExpFenmu").setText(std::to_string(static_cast<int>(growth.needed)));
  });
}

void SuccessLayer::showServants(const Battles::Spoils& spoils) {
  float x = entryStep / 2;
  for (const Record& servant : spoils.servants) {
    Layout entry = KQutil::createSceneNode("FightResultUI/FightResultUIView_servantExperience");
    entry.root->setPosition({x, 0});
    x += entryStep;
    uimap.at("Node_servant").add(entry.root);
    showHead(entry.at("ProjectNode_headIcon"), servant.whole("id"));
    // Text and bar both stop at what the servant has room for: of 500 points with room for 120, it
    // shows 120.
    const double learned = std::min<double>(spoils.servantExp, Servants::room(servant));
    entry.at<Label>("Text_ExpNumber").setText(std::to_string(static_cast<int>(learned)));
    auto& level = entry.at<Label>("Text_level");
    auto& bar = entry.at<ProgressBar>("LoadingBar");
    Node &word = entry.at("Image_levelUp_01"), &arrow = entry.at("Image_levelUp_02");
    tween(*entry.root, filling, [&level, &bar, &word, &arrow, before = servant, learned](float t) {
      Growth growth = growthOf(before, learned * t);
      // Compared with the level before the battle, so the two signs appear at the moment the bar
      // passes into a new level and then stay.
      bool risen = growth.level > before.whole("level");
      level.setText(std::to_string(growth.level));
      bar.setPercent(growth.percent());
      word.setVisible(risen);
      arrow.setVisible(risen);
    });
  }
}

void SuccessLayer::showItems(const std::vector<Reward>& items) {
  auto& pages = uimap.at<PageView>("PageView_reward");
  Node* page = nullptr;
  for (size_t i = 0; i < items.size(); ++i) {
    // True for the first item, so `page` is set before its first use. Seven items make one page of
    // five and one of two; none make no page.
    if (i % rewardsOnPage == 0) {
      auto next = std::make_shared<Node>();
      next->setSize(pages.size());
      next->setAnchor({0, 0});
      page = pages.add(next);
    }
    NodePtr icon = makeItemIcon(items[i].item, {.amount = items[i].amount});
    // The middle of the item's slot: item 6 is in slot 1 of its page, at 107 * 1.5 = 160.5.
    icon->setPosition({entryStep * (static_cast<float>(i % rewardsOnPage) + 0.5f), pages.size().height / 2});
    icon->setScale(0.85f);
    page->add(icon);
  }
}
