/*
 * Joins the battle window with those that follow it. The first two functions open a FightLayer at
 * once, while the last two only build a window and leave opening it to their caller.
 */
#include "app/Fight/battle.h"

#include "app/Fight/FightLayer.h"
#include "app/Fight/SuccessLayer.h"
#include "app/shared/Windows.h"

void beginBattle(const BattleRecord& battle, Ending ending, std::function<void()> again) {
  openWindow(std::make_shared<FightLayer>(battle, std::move(ending), std::move(again)));
}

void replay(const BattleRecord& battle) {
  openWindow(std::make_shared<FightLayer>(battle));
}

std::shared_ptr<UILayer> victory(const BattleResult& result, const Battles::Spoils& spoils) {
  return std::make_shared<SuccessLayer>(result, spoils);
}

std::shared_ptr<UILayer> defeat(const BattleResult& result) {
  return result.left ? nullptr : makeWindow("FightResultUI/FightResultUIView_fail");
}
