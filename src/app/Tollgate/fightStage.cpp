/*
 * Carries a stage from the check that it can be fought, through the battle, to the window that
 * shows the result.
 */
#include "app/Tollgate/fightStage.h"

#include "app/Fight/battle.h"
#include "game/Attackers.h"
#include "game/Tollgates.h"

namespace {

std::shared_ptr<UILayer> settle(const Record& stage, const BattleResult& result) {
  if (!result.won) return defeat(result);
  // The stage is won before the earnings are worked out, because `earn` needs the drops that `win`
  // returns.
  const std::vector<Reward> drops = Tollgates::win(stage, Battles::stars(result));
  Attackers::meet();
  return victory(result, Battles::earn(result, stage, drops));
}

}  // namespace

void fightStage(const Record& stage) {
  if (!Tollgates::canFight(stage)) return;
  BattleRecord battle = Battles::against(stage);
  battle.field = Tollgates::chapter(stage.whole("chapter")).whole("field");
  // Both callbacks hold the stage by reference, so the record must outlive the battle and any
  // repeat of it.
  beginBattle(
      battle, [&stage](const BattleResult& result) { return settle(stage, result); },
      [&stage] { fightStage(stage); });
}
