/*
 * Keeps the session's attackers in one list, filled from the table on first use and changed in
 * place afterwards. meetAttacker puts new ones in front; a real battle and an instant win both end
 * in settle, which books score and trophies, stores the life left and removes the beaten.
 * Inserting and erasing move the records, so code that waits for a battle or a tap holds an id and
 * looks the attacker up again.
 */
#include "app/Strategy/Attackers.h"

#include <algorithm>
#include <ctime>

#include "app/ConfigData.h"
#include "app/Pieces.h"
#include "app/RoleData.h"
#include "app/ServerTime.h"
#include "app/Strategy/modes.h"
#include "app/Windows.h"

namespace {

constexpr int battle = 11;
constexpr int trophy = 39912;        // item
constexpr int stay = 120;            // minutes
constexpr int victoriesBetween = 3;  // from one attacker to the next
constexpr int strangers[] = {6015, 6024, 6037, 6014, 6019};

std::time_t began() {
  // Fixed at the first call; the minutes of all attackers count from this moment.
  static const std::time_t time = ServerTime::now();
  return time;
}

std::shared_ptr<UILayer> settle(int id, long long damage, int lifeLeft,
                                const std::function<void()>& settled) {
  Record& player = RoleData::get().player_info;
  // Both divisions round down: 4100 damage gives a score of 82 and 10 trophies.
  int score = static_cast<int>(damage / 50), trophies = score / 8;
  player.set("attacker_score", player.number("attacker_score") + score);
  RoleData::get().gain(trophy, trophies);
  countDamage(damage);
  // The id must still be in the list here. The life is written before the erase, which goes by a
  // life of 0.
  findAttacker(id)->set("life", lifeLeft);
  std::erase_if(attackers(), [](const Record& one) { return one.whole("life") == 0; });
  if (settled) settled();
  return modeWindow("Assault_fightResult", {{"Text_damage_N", std::to_string(damage)},
                                            {"Text_score_N", "+" + std::to_string(score)},
                                            {"Text_goldCoin_N", "+" + std::to_string(trophies)}});
}

}  // namespace

std::vector<Record>& attackers() {
  static std::vector<Record> all = [] {
    std::vector<Record> rows;
    for (const auto& [id, attacker] : ConfigData::table("st_attacker")) rows.push_back(attacker);
    return rows;
  }();
  return all;
}

Record* findAttacker(int id) {
  auto found = std::find_if(attackers().begin(), attackers().end(),
                            [id](const Record& one) { return one.whole("id") == id; });
  // The pointer holds only until the list next grows or shrinks.
  return found == attackers().end() ? nullptr : &*found;
}

int secondsLeft(const Record& attacker) {
  // An attacker with 120 minutes has 5400 seconds left after half an hour, and 0 from two hours
  // on.
  return std::max(0, static_cast<int>(began() + 60 * attacker.whole("minutes") - ServerTime::now()));
}

void fightAttacker(int id, std::function<void()> settled) {
  const Record& attacker = *findAttacker(id);
  duel(battle, attacker.whole("servant"),
       [id, life = attacker.whole("life"), settled = std::move(settled)](FIGHTRESULT,
                                                                         const BattleLogic& logic) {
         // lifePercent applies to the life at the start of this fight: 40 percent of 50 leaves 20.
         return settle(id, logic.ownDamage(), life * logic.lifePercent(1) / 100, settled);
       });
}

void crushAttacker(int id, const std::function<void()>& settled) {
  // The damage is made up from the level, 12000 at level 30, and a life of 0 makes settle remove
  // the attacker.
  openWindow(settle(id, 400 * findAttacker(id)->whole("level"), 0, settled));
}

void meetAttacker() {
  static int victories = 0;
  if (++victories % victoriesBetween != 0) return;
  int count = victories / victoriesBetween, id = 100 + count;
  // Minutes already passed are added, since secondsLeft counts from began(): one met after 45
  // minutes gets 165.
  int minutes = static_cast<int>((ServerTime::now() - began()) / 60) + stay;
  Record attacker;
  attacker.set("id", id);
  // The third victory gives count 1, id 101 and servant 6024; the fifteenth starts over at 6015.
  attacker.set("servant", strangers[count % std::size(strangers)]);
  attacker.set("level", RoleData::get().player_info.number("level"));
  attacker.set("life", 100);
  attacker.set("minutes", minutes);
  attacker.set("own", 1);
  attackers().insert(attackers().begin(), attacker);

  auto window =
      modeWindow("Assault_appear", {{"Text_name_N", itemRecord(attacker.whole("servant")).text("name")},
                                    {"Text_level_N", "Lv " + attacker.text("level")},
                                    {"Node_armature", attacker.text("servant") + " 170"}});
  // The handler holds a plain pointer, as a shared one would make the window keep itself alive.
  window->uimap.at("Button_giveUp").onTap([id, window = window.get()] {
    std::erase_if(attackers(), [id](const Record& one) { return one.whole("id") == id; });
    window->removeFromParent();
  });
  window->uimap.at("Button_fight").onTap([id, window = window.get()] {
    window->removeFromParent();
    fightAttacker(id, {});
  });
  openWindow(window);
}
