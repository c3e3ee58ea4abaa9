/*
 * Leads through the rows of "st_boss" one at a time and starts the battle against the one on
 * display. choose sets the boss and its figure, then show writes the texts and decides which
 * arrows and covers are seen. show also runs alone when followed data changes, and then leaves the
 * figure as it is.
 */
#include "app/Strategy/BossLayer.h"

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "game/Bosses.h"
#include "game/ConfigData.h"
#include "game/RoleData.h"

namespace {

constexpr float bossHeight = 290;

const Record& row(int boss) {
  return ConfigData::get("st_boss", boss);
}

void fight(const Record& boss) {
  if (!Bosses::canFight(boss)) return;
  // The handler refers to the table's own row, not a copy, so the row has to outlast the battle.
  beginBattle(Bosses::battle(boss), [&boss](const BattleResult& result) {
    const Reward reward = Bosses::settle(boss, result);
    return modeWindow("BossBattle_fightResult", {{"Text_damage_N", std::to_string(result.damage)},
                                                 {"FileNode_reward_01", asText(reward)}});
  });
}

}  // namespace

BossLayer::BossLayer() : ScreenLayer("StrategyUIall/StrategyUIView_BossBattle") {
  uimap.at("Button_left").onTap([this] { choose(boss_ - 1); });
  uimap.at("Button_right").onTap([this] { choose(boss_ + 1); });
  uimap.at("Button_help").onTap([] { MoveMessage::show(modeText("bossHelp")); });
  uimap.at("Button_fight").onTap([this] { fight(row(boss_)); });
  choose(boss_);
  follow([this] { show(); });
}

void BossLayer::choose(int boss) {
  boss_ = boss;
  showFigure(uimap.at("Node_boss"), row(boss).whole("servant"), bossHeight);
  show();
}

void BossLayer::show() {
  const Record& boss = row(boss_);
  fill(*uimap.root, "Text_bossName_N", itemRecord(boss.whole("servant")).text("name"));
  fill(*uimap.root, "Text_difficultLevel_N", modeText("difficulty", {boss.text("difficulty")}));
  fill(*uimap.root, "Text_remainTime_N", modeText("triesLeft", {std::to_string(Bosses::triesLeft())}));
  uimap.at("Node_unOpen")
      .setVisible(!Bosses::secondsLeft() || RoleData::get().player_info.whole("level") < boss.whole("level"));
  // An arrow shows only if the neighbouring row has an id, which keeps choose within the table. At
  // boss 1 this asks for row 0 and counts on getting a record without "id".
  uimap.at("Button_left").setVisible(row(boss_ - 1).has("id"));
  uimap.at("Button_right").setVisible(row(boss_ + 1).has("id"));
}
