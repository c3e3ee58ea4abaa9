/*
 * Finds opponents, books the results of fights and pays for points. `begin` takes the try before a
 * fight and `settle` books its outcome afterwards. `pay` and `beginSeason` compare the present
 * evening or week with the one they remember, and do nothing until it has moved on, so they can be
 * called at any time. When both are due, `pay` has to come first, because it reads the points that
 * `beginSeason` sets back.
 */
#include "game/Melee.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string>
#include <utility>

#include "game/Battles.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Players.h"
#include "game/Rankings.h"
#include "game/RoleData.h"

namespace {

constexpr int usual = 30, least = 12, most = 48;  // points that a victory brings
constexpr int pointsForOneMore = 50;              // by which the opponent is ahead
constexpr size_t fightsApart = 9;                 // until somebody is met again

Record& player() {
  return RoleData::get().player_info;
}

int pointsFor(const Record& opponent, bool won) {
  // Whole steps count: an opponent who is 49 points ahead brings nothing more. The number is
  // negative for one who is behind.
  const int ahead = (opponent.whole("melee") - player().whole("melee")) / pointsForOneMore;
  const int points = std::clamp(usual + ahead, least, most);
  // A defeat costs half of what the mirrored victory would bring. Equal opponents give 30 or -15,
  // one who is 200 ahead 34 or -13, and one far behind 12 or -24.
  return won ? points : -(least + most - points) / 2;
}

bool metLately(const Record& one) {
  const Records& past = Melee::records();
  // The records begin with the latest, so the first nine are the last nine fights.
  for (size_t i = 0; i < std::min(fightsApart, past.size()); ++i) {
    if (past[i].text("player_id") == one.text("player_id")) return true;
  }
  return false;
}

struct Fights {
  // Those of the table are fought now, so that they can be seen.
  Fights() {
    for (const auto& [id, row] : ConfigData::table("st_melee_record")) {
      const Record* opponent = findPlayer(row.text("player"));
      // Rows whose player is not known are left out.
      if (!opponent) continue;
      const BattleResult result = Battles::fightOut(Battles::againstPlayer(*opponent));
      // These fights show a change but do not touch anybody's points.
      add(*opponent, result, pointsFor(*opponent, result.won), row.has("attack"));
    }
  }
  void add(const Record& opponent, const BattleResult& result, int change, bool attack) {
    // A copy, so the list keeps the opponent as it was at the time of the fight. Its "id" is
    // replaced by a running number, and "player_id" still tells who it is.
    Record record = opponent;
    record.set("id", ++last);
    record.set("change", change);
    record.set("battle", Battles::keep(result.record));
    if (attack) record.set("attack", 1);
    all.addFirst(std::move(record));
  }

  Records all;
  int last = 0;  // id
};

struct Season {
  Season() {
    // Remembers everybody's points as they are when this state is built; each new season starts
    // from them.
    for (const Record& one : knownPlayers()) first[one.text("player_id")] = one.whole("melee");
  }
  int week = Calendar::number(Calendar::Renews::Week);
  std::map<std::string, int> first;  // points, by player
};

struct Paid {
  int evening = Calendar::number(Calendar::Renews::Evening);
  // Starts from the day's count, so a fight that came before this state was built is not lost.
  bool fought = Deeds::today("melee") > 0;  // since then
};

}  // namespace

int Melee::triesLeft() {
  return std::max(0, triesADay - Deeds::today("melee"));
}

int Melee::place() {
  return Rankings::ownPlace(Rankings::by("melee"));
}

const Record& Melee::prize() {
  return Rankings::prizeOf(Rankings::prizeList("melee", "week"), place());
}

const Record* Melee::findOpponent() {
  auto distance = [](const Record& one) { return std::abs(one.number("melee") - player().number("melee")); };
  const Record* found = nullptr;
  for (const Record& other : knownPlayers()) {
    // The first of the known players is the player. The addresses can be compared because each
    // call refers to the same list.
    if (&other == &knownPlayers().front() || metLately(other)) continue;
    // Of two who are equally near, the earlier one stays.
    if (!found || distance(other) < distance(*found)) found = &other;
  }
  return found;
}

const Records& Melee::records() {
  return Game::state<Fights>().all;
}

void Melee::begin() {
  Deeds::did("melee");
  // The deed uses up a try of the day; this mark is kept apart, as it lasts until the evening
  // pays.
  Game::state<Paid>().fought = true;
}

int Melee::settle(const Record& opponent, const BattleResult& result) {
  // Must come before the points are changed, since it compares those of both sides.
  const int change = pointsFor(opponent, result.won);
  // Points do not fall below 0, but the change is recorded and answered in full: with 5 points
  // left, a defeat of -15 leads to 0 and still reads -15.
  player().set("melee", std::max(0, player().whole("melee") + change));
  Game::state<Fights>().add(opponent, result, change, true);
  if (Record* other = findPlayer(opponent.text("player_id")))
    other->set("melee", std::max(0, other->whole("melee") - change));
  return change;
}

const Record& Melee::reward() {
  const ConfigData::Table& rewards = ConfigData::table("st_melee_reward");
  const Record* reached = nullptr;
  for (const auto& [id, row] : rewards) {
    // The first row is taken in any case, and each later one that has been reached replaces it.
    // This relies on rows that rise in points.
    if (!reached || row.whole("points") <= player().whole("melee")) reached = &row;
  }
  return reached ? *reached : ConfigData::get("st_melee_reward", 0);
}

void Melee::pay() {
  Paid& paid = Game::state<Paid>();
  const int now = Calendar::number(Calendar::Renews::Evening);
  if (now <= paid.evening) return;
  // Set before anything can end the function, so an evening is dealt with once, and several missed
  // ones pay together as one.
  paid.evening = now;
  const Record& row = reward();
  // The mark is cleared even when the points are too few. That check is needed because `reward`
  // also answers a first row that has not been reached.
  if (!std::exchange(paid.fought, false) || player().whole("melee") < row.whole("points")) return;
  Mails::send(Language::text("strategy", "meleeMail"), Language::text("strategy", "melee"),
              Language::text("strategy", "meleeReached", {row.text("points")}), rewardsOf(row));
}

void Melee::beginSeason() {
  Season& season = Game::state<Season>();
  const int week = Calendar::number(Calendar::Renews::Week);
  if (week <= season.week) return;
  season.week = week;
  // Somebody who was not known at first starts with 0.
  for (Record& one : knownPlayers()) one.set("melee", season.first[one.text("player_id")]);
  // The player's own points are kept in the player info, which is copied over the first known
  // player at every call; setting them in the list alone would not last.
  player().set("melee", season.first[player().text("player_id")]);
}
