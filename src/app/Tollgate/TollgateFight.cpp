/*
 * Runs a stage as a FightLayer: fightOf() builds the setup and end() chooses the window that
 * follows, reporting a victory to Tollgates on the way.
 */
#include "app/Tollgate/TollgateFight.h"

#include "app/Fight/SuccessLayer.h"
#include "app/shared/Windows.h"
#include "game/ConfigData.h"
#include "game/Tollgates.h"

namespace {

// The stage's own values on its chapter's battlefield.
Record fightOf(const Record& stage) {
  Record fight = ConfigData::get("st_fight", Tollgates::chapter(stage.whole("chapter")).whole("field"));
  // Runs after the battlefield is copied, so the stage's value wins where both have the name.
  for (const auto& [name, value] : stage) fight.set(name, value);
  return fight;
}

std::shared_ptr<UILayer> end(const Record& stage, FIGHTRESULT result, const BattleLogic& battle) {
  // Returns before Tollgates::win(), so a battle not won leaves no mark.
  if (result != FIGHTRESULT::WIN) return makeWindow("FightResultUI/FightResultUIView_fail");
  Record won = stage;
  won.set("items", itemsOf(Tollgates::win(stage, starsWon(battle.fighters()))));
  return std::make_shared<SuccessLayer>(won, battle.fighters());
}

}  // namespace

// Keeps the stage by reference, here and in the callback; the record must outlive the layer.
TollgateFight::TollgateFight(const Record& stage, int seed)
    : FightLayer(
          fightOf(stage), seed,
          [&stage](FIGHTRESULT result, const BattleLogic& battle) { return end(stage, result, battle); }),
      stage_(stage) {}

bool TollgateFight::mayRepeat() {
  return Tollgates::canFight(stage_);
}
