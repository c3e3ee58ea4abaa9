/*
 * Opens a fight from its own copy of a table row, in which `foe` is replaced and `attackers`
 * removed beforehand.
 */
#include "app/Fight/duel.h"

#include "app/shared/Windows.h"
#include "game/ConfigData.h"

void duel(int fight, int foe, FightLayer::Ending ending) {
  Record record = ConfigData::get("st_fight", fight);
  record.set("foe", foe);
  record.remove("attackers");
  openWindow(std::make_shared<FightLayer>(record, 0, std::move(ending)));
}

void replay(int foe) {
  duel(1, foe, [](FIGHTRESULT, const BattleLogic&) { return nullptr; });
}
