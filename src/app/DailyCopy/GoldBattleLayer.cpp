/*
 * Runs the gold battlefield, where a battle is settled by its damage alone, and the list of
 * rewards for the day's total damage. A fought battle and a quick one end in the same settle
 * function, which books the damage and builds the result window. Both layers refresh what they
 * show through `follow`.
 */
#include "app/DailyCopy/GoldBattleLayer.h"

#include "app/Fight/battle.h"
#include "app/shared/IconPath.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Dungeons.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr float rowStep = 68;

// endGold books the battle, so this must run once for each one. The window is returned unopened:
// after a fight it is handed back to the battle, and fightQuickly opens it itself.
std::shared_ptr<UILayer> settle(long long damage) {
  const int gold = Dungeons::endGold(damage);
  auto result = makeWindow("DailyCopyUIall/DailyCopyUIView_goldFightResult");
  fill(*result->uimap.root, "Image_master",
       IconPath::masterBigIcon(RoleData::get().lineup().whole("master")));
  fill(*result->uimap.root, "Text_damage_N", std::to_string(damage));
  fill(*result->uimap.root, "Text_goldCoin_N", "+" + std::to_string(gold));
  return result;
}

void fight() {
  if (!Dungeons::canFight(Dungeons::Gold)) return;
  beginBattle(Dungeons::gold(), [](const BattleResult& result) { return settle(result.damage); });
}

// Repeats the best battle so far.
void fightQuickly() {
  if (!Dungeons::canFight(Dungeons::Gold)) return;
  // A best damage of 0 means there is nothing to repeat. Leaving here, before settle, books no
  // battle.
  if (!Dungeons::bestDamage()) return MoveMessage::show(Language::text("daily", "noBest"));
  openWindow(settle(Dungeons::bestDamage()));
}

}  // namespace

GoldBattleLayer::GoldBattleLayer() : ScreenLayer("DailyCopyUIall/DailyCopyUIView_goldBattle") {
  uimap.at("Button_challenge").onTap(fight);
  uimap.at("Button_quickChallenge").onTap(fightQuickly);
  const std::vector<BattleUnit> foes = Dungeons::gold().enemy.units;
  // The picture shows the first enemy; without any enemy, or without an id for it, the number
  // falls back to 0.
  const int foe = foes.empty() ? 0 : foes.front().static_id.value_or(0);
  fill(*uimap.root, "Image_baseMap_05", "UI/icon/kapai/" + std::to_string(foe) + ".jpg");
  follow([this] {
    fill(*uimap.root, "Text_remainTimes",
         std::to_string(Dungeons::triesLeft(Dungeons::Gold)) + '/' +
             std::to_string(Dungeons::tries(Dungeons::Gold)));
  });
}

GoldRewardLayer::GoldRewardLayer() : ScreenLayer("DailyCopyUIall/DailyCopyUIView_goldBattleRewardView") {
  follow([this] { show(); });
}

void GoldRewardLayer::show() {
  fill(*uimap.root, "Text_todayTotalHurt_N", std::to_string(Dungeons::damageToday()));
  const ConfigData::Table& steps = ConfigData::table("st_gold_battle");
  // The table is walked by iterator because its keys need not match row numbers. This relies on
  // growList filling the rows once each, in order and before it returns, since the callback refers
  // to local variables.
  auto next = steps.begin();
  growList(uimap.at<ScrollView>("ScrollView"), "DailyCopyUIall.DailyCopyUIView_goldBattleRewardViewItem",
           steps.size(), rowStep, [&](Node& row, size_t) {
             const Record& step = (next++)->second;
             fill(row, "Text_totalHurt_N", step.text("damage"));
             fill(row, "Text_goldCoin", "X" + step.text("gold"));
             // A step shows either its claimed mark or its button. The button is dimmed below the
             // needed damage: with a step at 500, a total of 499 dims it and 500 does not.
             row.at("Image_baseMap_03").setVisible(Dungeons::claimed(step));
             row.at("Button_get").setVisible(!Dungeons::claimed(step));
             dim(row.at("Button_get"), Dungeons::damageToday() < step.whole("damage"));
             row.at("Button_get").onTap([&step] { Dungeons::claim(step); });
           });
}
