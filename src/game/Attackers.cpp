#include "game/Attackers.h"

#include <algorithm>
#include <vector>

#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/countDamage.h"

namespace {

constexpr int trophy = 39912;        // item
constexpr int stay = 120;            // minutes
constexpr int victoriesBetween = 3;  // from one attacker to the next
constexpr int strangers[] = {6015, 6024, 6037, 6014, 6019};

struct Known {
  Known() {
    for (const auto& [id, row] : ConfigData::table("st_attacker")) come(row, row.whole("minutes"));
  }
  void come(Record attacker, int minutes) {
    attacker.set("until", static_cast<double>(ServerTime::now()) + 60 * minutes);
    all.add(std::move(attacker));
  }

  Records all;
  int victories = 0;
};

}  // namespace

Records& Attackers::all() {
  return Game::state<Known>().all;
}

int Attackers::secondsLeft(const Record& attacker) {
  return std::max(0, static_cast<int>(attacker.number("until") - static_cast<double>(ServerTime::now())));
}

void Attackers::leave() {
  std::vector<int> gone;
  for (const Record& attacker : all()) {
    if (secondsLeft(attacker) == 0) gone.push_back(attacker.whole("id"));
  }
  for (int id : gone) all().remove(id);
}

void Attackers::meet() {
  Known& known = Game::state<Known>();
  if (++known.victories % victoriesBetween != 0) return;
  const int count = known.victories / victoriesBetween, id = 100 + count;
  Record attacker;
  attacker.set("id", id);
  attacker.set("servant", strangers[static_cast<size_t>(count) % std::size(strangers)]);
  attacker.set("level", RoleData::get().player_info.number("level"));
  attacker.set("life", 100);
  attacker.set("own", 1);
  known.come(attacker, stay);
  Notices::tell({Notice::Kind::Attacker, "", id, {}});
}

Attackers::Earned Attackers::settle(int id, long long damage, int lifeLeft) {
  const int score = static_cast<int>(damage / 50);
  const Earned earned = {score, score / 8};
  RoleData::get().player_info.add("attacker_score", score);
  RoleData::get().gain(trophy, earned.trophies);
  countDamage(damage);
  if (lifeLeft <= 0) Deeds::did("attacker");
  if (lifeLeft > 0) {
    all().of(id).set("life", lifeLeft);
  } else {
    all().remove(id);
  }
  return earned;
}
