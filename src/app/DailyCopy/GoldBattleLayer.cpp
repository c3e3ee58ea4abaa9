#include "app/DailyCopy/GoldBattleLayer.h"

#include <algorithm>
#include <limits>

#include "app/Fight/battle.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr int tries = 2;         // a day
constexpr int battlefield = 21;  // of the table "st_fight"
constexpr float rowStep = 68;

Record& player() {
  return RoleData::get().player_info;
}

int triesLeft() {
  return tries - player().whole("gold_fights");
}

std::shared_ptr<UILayer> settle(long long all) {
  const int damage = static_cast<int>(std::min<long long>(all, std::numeric_limits<int>::max()));
  const int gold = damage / ConfigData::get("st_fight", battlefield).whole("damage_for_gold");
  player().set("gold_fights", player().whole("gold_fights") + 1);
  player().set("gold_damage", player().whole("gold_damage") + damage);
  player().set("gold_best", std::max(player().whole("gold_best"), damage));
  RoleData::get().change("gold", gold);
  auto result = makeWindow("DailyCopyUIall/DailyCopyUIView_goldFightResult");
  fill(*result->uimap.root, "Text_damage_N", std::to_string(damage));
  fill(*result->uimap.root, "Text_goldCoin_N", "+" + std::to_string(gold));
  return result;
}

// The quick way repeats the best battle so far.
void fight(bool quick) {
  if (triesLeft() == 0) return MoveMessage::show(Language::text("daily", "noTries"));
  if (!quick) {
    return beginBattle(Battles::against(ConfigData::get("st_fight", battlefield)),
                       [](const BattleResult& result) { return settle(result.damage); });
  }
  if (!player().has("gold_best")) return MoveMessage::show(Language::text("daily", "noBest"));
  openWindow(settle(player().whole("gold_best")));
}

}  // namespace

GoldBattleLayer::GoldBattleLayer() : ScreenLayer("DailyCopyUIall/DailyCopyUIView_goldBattle") {
  uimap.at("Button_challenge").onTap([] { fight(false); });
  uimap.at("Button_quickChallenge").onTap([] { fight(true); });
  follow([this] {
    fill(*uimap.root, "Text_remainTimes", std::to_string(triesLeft()) + '/' + std::to_string(tries));
  });
}

GoldRewardLayer::GoldRewardLayer() : ScreenLayer("DailyCopyUIall/DailyCopyUIView_goldBattleRewardView") {
  show();
}

void GoldRewardLayer::show() {
  const int damage = player().whole("gold_damage");
  fill(*uimap.root, "Text_todayTotalHurt_N", std::to_string(damage));
  const ConfigData::Table& steps = ConfigData::table("st_gold_battle");
  growList(uimap.at<ScrollView>("ScrollView"), "DailyCopyUIall.DailyCopyUIView_goldBattleRewardViewItem",
           steps.size(), rowStep, [&](Node& row, size_t i) {
             const Record& step = std::next(steps.begin(), static_cast<long>(i))->second;
             const std::string claimed = "gold_claimed" + step.text("id");
             fill(row, "Text_totalHurt_N", step.text("damage"));
             fill(row, "Text_goldCoin", "X" + step.text("gold"));
             row.child("Image_baseMap_03")->setVisible(player().has(claimed));
             row.child("Button_get")->setVisible(!player().has(claimed));
             row.child("Button_get")->onTap([this, &step, claimed, damage] {
               if (player().has(claimed)) return;
               if (damage < step.whole("damage"))
                 return MoveMessage::show(Language::text("daily", "damage", {step.text("damage")}));
               player().set(claimed, 1);
               giveRewards({{1, step.whole("gold")}});
               show();
             });
           });
}
