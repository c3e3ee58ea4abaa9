/*
 * Turns an attacker's id into a fight and the fight into a result window. attack makes sure of a
 * diamond and has Attackers::begin admit the attempt. It then either crushes at once or hands a
 * battle to beginBattle, whose callback settles the damage and the life left. Both ways fill the
 * same window from Attackers::Earned, and the fight button of attackerWindow leads into attack as
 * well.
 */
#include "app/Strategy/attack.h"

#include "app/Strategy/modes.h"
#include "app/shared/Alert.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "game/Attackers.h"

namespace {

constexpr float figureHeight = 170;

std::shared_ptr<UILayer> show(const Attackers::Earned& earned) {
  return modeWindow("Assault_fightResult", {{"Text_damage_N", std::to_string(earned.damage)},
                                            {"Text_score_N", "+" + std::to_string(earned.score)},
                                            {"Text_goldCoin_N", "+" + std::to_string(earned.trophies)}});
}

}  // namespace

void attack(int id, bool crush) {
  const Record* attacker = Attackers::all().find(id);
  // An id without a record skips the question about diamonds and goes on to begin, which can still
  // turn it down.
  if (attacker && Attackers::diamonds() == 0) return askForDiamond();
  if (!Attackers::begin(id)) return;
  if (crush) return openWindow(show(Attackers::crush(id)));
  beginBattle(Attackers::battle(id), [id](const BattleResult& result) {
    return show(Attackers::settle(id, result.damage, Battles::lifeLeft(result)));
  });
}

void askForDiamond() {
  if (Attackers::diamonds() >= Attackers::mostDiamonds) return Attackers::buyDiamond();  // which says so
  Alert::show(modeText("buyDiamondTitle"), modeText("buyDiamond", {std::to_string(Attackers::diamondPrice)}),
              Alert::TYPE_YES_NO, [](bool yes) {
                if (yes) Attackers::buyDiamond();
              });
}

std::shared_ptr<UILayer> attackerWindow(int id) {
  const Record* attacker = Attackers::all().find(id);
  auto window = modeWindow("Assault_appear");
  if (!attacker) return window;
  fill(*window->uimap.root, "Text_name_N", itemRecord(attacker->whole("servant")).text("name"));
  fill(*window->uimap.root, "Text_level_N", "Lv." + attacker->text("level"));
  showFigure(window->uimap.at("Node_armature"), attacker->whole("servant"), figureHeight);
  // The handler holds a plain pointer: a shared one, kept by the window's own button, would keep
  // the window alive.
  window->uimap.at("Button_giveUp").onTap([id, window = window.get()] {
    Attackers::letGo(id);
    window->removeFromParent();
  });
  window->uimap.at("Button_fight").onTap([id, window = window.get()] {
    // attack makes the same check, but by then this window is already gone.
    if (Attackers::diamonds() == 0) return askForDiamond();  // the attacker waits
    window->removeFromParent();
    attack(id);
  });
  return window;
}
