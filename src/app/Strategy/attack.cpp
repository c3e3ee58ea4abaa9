#include "app/Strategy/attack.h"

#include "app/Strategy/modes.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "game/Attackers.h"

namespace {

constexpr int crushDamage = 400;  // for each level

std::shared_ptr<UILayer> settle(int id, long long damage, const std::string& lifeLeft) {
  const Attackers::Earned earned = Attackers::settle(id, damage, lifeLeft);
  return modeWindow("Assault_fightResult", {{"Text_damage_N", std::to_string(damage)},
                                            {"Text_score_N", "+" + std::to_string(earned.score)},
                                            {"Text_goldCoin_N", "+" + std::to_string(earned.trophies)}});
}

}  // namespace

void fightAttacker(int id) {
  const Record& attacker = Attackers::all().of(id);
  Record row = foes(attacker.text("servant"), attacker.whole("level"), attacker.whole("servant"));
  row.set("life", attacker.text("life"));
  beginBattle(Battles::against(row), [id](const BattleResult& result) {
    return settle(id, result.damage, Battles::lifeLeft(result));
  });
}

void crushAttacker(int id) {
  openWindow(settle(id, crushDamage * Attackers::all().of(id).whole("level"), "0"));
}

std::shared_ptr<UILayer> attackerWindow(int id) {
  const Record& attacker = Attackers::all().of(id);
  auto window =
      modeWindow("Assault_appear", {{"Text_name_N", itemRecord(attacker.whole("servant")).text("name")},
                                    {"Text_level_N", "Lv " + attacker.text("level")},
                                    {"Node_armature", attacker.text("servant") + " 170"}});
  window->uimap.at("Button_giveUp").onTap([id, window = window.get()] {
    Attackers::all().remove(id);
    window->removeFromParent();
  });
  window->uimap.at("Button_fight").onTap([id, window = window.get()] {
    window->removeFromParent();
    fightAttacker(id);
  });
  return window;
}
