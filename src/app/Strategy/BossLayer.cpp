#include "app/Strategy/BossLayer.h"

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

constexpr int opens = 12, closes = 20;  // o'clock

Record& player() {
  return RoleData::get().player_info;
}

bool isOpen() {
  ServerTime::Date now = ServerTime::getDate();
  return (now.weekday == 1 || now.weekday == 3 || now.weekday == 5) && now.hour >= opens && now.hour < closes;
}

}  // namespace

BossLayer::BossLayer() : ScreenLayer("StrategyUIall/StrategyUIView_BossBattle") {
  uimap.at("Button_left").onTap([this] { show(boss_ - 1); });
  uimap.at("Button_right").onTap([this] { show(boss_ + 1); });
  uimap.at("Button_help").onTap([] { MoveMessage::show(modeText("bossHelp")); });
  uimap.at("Button_fight").onTap([this] { fight(); });
  show(boss_);
}

void BossLayer::show(int boss) {
  boss_ = boss;
  const Record& row = ConfigData::get("st_boss", boss);
  fill(*uimap.root, "Text_bossName_N", itemRecord(row.whole("servant")).text("name"));
  fill(*uimap.root, "Node_boss", row.text("servant") + " 290");
  fill(*uimap.root, "Text_difficultLevel_N", modeText("difficulty", {row.text("difficulty")}));
  fill(*uimap.root, "Text_remainTime_N", modeText("triesLeft", {player().text("boss_tries")}));
  uimap.at("Node_unOpen").setVisible(!isOpen() || player().whole("level") < row.whole("level"));
  uimap.at("Button_left").setVisible(ConfigData::get("st_boss", boss - 1).has("id"));
  uimap.at("Button_right").setVisible(ConfigData::get("st_boss", boss + 1).has("id"));
}

void BossLayer::fight() {
  const Record& boss = ConfigData::get("st_boss", boss_);
  if (!isOpen()) return MoveMessage::show(modeText("bossHours"));
  if (player().whole("level") < boss.whole("level"))
    return MoveMessage::show(Language::text("tips", "opensAt", {boss.text("level")}));
  if (player().whole("boss_tries") == 0) return MoveMessage::show(modeText("noTries"));
  const int servant = boss.whole("servant");
  beginBattle(Battles::against(foes(boss.text("servant"), boss.whole("level"), servant)),
              [this, &boss](const BattleResult& result) {
                player().set("boss_tries", player().number("boss_tries") - 1);
                countDamage(result.damage);
                Reward reward = rewardOf(boss.text("reward"));
                RoleData::get().gain(reward.item, reward.amount);
                show(boss_);
                return modeWindow("BossBattle_fightResult", {{"Text_damage_N", std::to_string(result.damage)},
                                                             {"FileNode_reward_01", boss.text("reward")}});
              });
}
