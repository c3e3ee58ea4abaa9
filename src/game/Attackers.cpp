/*
 * Keeps the list of attackers whom the player can fight and settles what the fights bring. The
 * list lives in the state of the game and is fed by the table "st_attacker", by meet() after
 * victories and by strangers shown as found by others. leave() moves it on in time: it drops those
 * whose time is over, lets others strike and adds new strangers. A fight runs from begin(), which
 * takes a diamond, over battle(), which makes the record, to settle(), which books the damage and
 * the life left. crush() goes straight to settle().
 */
#include "game/Attackers.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <vector>

#include "game/Battles.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Modes.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/countDamage.h"
#include "game/luck.h"

namespace {

constexpr int trophy = 39912;        // item
constexpr int stay = 120;            // minutes
constexpr int victoriesBetween = 3;  // from one attacker to the next, on average
constexpr int mostOwn = 4;           // nobody else turns up while so many wait
constexpr int othersShown = 4;       // of those published by others
constexpr int othersStrike = 600;    // seconds from one to the next
constexpr int othersPart = 10;       // percent of its life, but they leave the last blow to the player
constexpr int crushLevels = 20;      // below the player's level
constexpr int crushDamage = 15000;   // for each level
constexpr int damageOfAPoint = 800, pointsOfATrophy = 16;
constexpr double strength = 1.5;  // an attacker fights alone, like somebody of so many times its level
constexpr int strips = 16;        // of life
constexpr int battlefield = 2;
constexpr int strangers[] = {6015, 6024, 6037, 6014, 6019, 6003, 6005, 6008, 6010, 6046};
constexpr const char* points = "attacker score";

Record& player() {
  return RoleData::get().player_info;
}

struct Known {
  // The table gives the length of a stay, which come() counts from the moment of construction.
  // last follows the highest id, so that later attackers get ids that no row of the table has.
  Known() {
    for (const auto& [id, row] : ConfigData::table("st_attacker")) {
      come(row, row.whole("minutes"));
      last = std::max(last, id);
    }
  }
  // An attacker that brings an id keeps it; the others get the next one. A "published" that is
  // already there serves only as a mark and is replaced by the present time.
  int come(Record attacker, int minutes) {
    const double now = static_cast<double>(ServerTime::now());
    if (!attacker.has("id")) attacker.set("id", ++last);
    if (attacker.has("published")) attacker.set("published", now);
    attacker.set("until", now + 60 * minutes);
    return all.add(std::move(attacker)).whole("id");
  }
  void remove(const std::function<bool(const Record&)>& who) {
    // The ids are gathered first, so that the list does not change while the loop walks through
    // it.
    std::vector<int> gone;
    for (const Record& attacker : all) {
      if (who(attacker)) gone.push_back(attacker.whole("id"));
    }
    for (int id : gone) all.remove(id);
  }

  Records all;
  int last = 0;       // id
  int victories = 0;  // since somebody came
};

Known& known() {
  return Game::state<Known>();
}

Record stranger(int level) {
  Record attacker;
  attacker.set("servant", strangers[luck().below(std::size(strangers))]);
  attacker.set("level", std::max(1, level));
  attacker.set("life", 100);
  return attacker;
}

bool isOwn(const Record& attacker) {
  return attacker.has("own");
}

// Others have met them, some long ago and some by now too weak for the player.
void publishOthers() {
  const int level = player().whole("level");
  for (int i = 0; i < othersShown; ++i) {
    // At player level 50 this gives levels 47 to 53, and 27 to 33 for the first one, who counts as
    // weak up to 30. stranger() lifts anything below 1 to 1.
    Record attacker = stranger(level - (i == 0 ? crushLevels : 0) + 3 - luck().below(7));
    // 30 to 100 percent, in steps of ten.
    attacker.set("life", 100 - 10 * luck().below(8));
    known().come(attacker, stay / 2 + luck().below(stay / 2));
  }
}

void letOthersStrike() {
  for (Record& attacker : known().all) {
    const double next = attacker.number("published") + othersStrike, life = attacker.number("life");
    if (!attacker.has("published") || static_cast<double>(ServerTime::now()) < next) continue;
    // Moving on by one interval instead of to the present keeps the time left over. Each call
    // makes up one strike at most, so 1800 seconds take three calls.
    attacker.set("published", next);
    // 35 becomes 25 and 15 becomes 10. Life at 10 or less stays as it is, so a smaller rest left
    // by the player is not raised.
    if (life > othersPart) attacker.set("life", std::max<double>(othersPart, life - othersPart));
  }
}

}  // namespace

const Records& Attackers::all() {
  return known().all;
}

int Attackers::secondsLeft(const Record& attacker) {
  return std::max(0, static_cast<int>(attacker.number("until") - static_cast<double>(ServerTime::now())));
}

int Attackers::lifeLeft(const Record& attacker) {
  return std::max(1, attacker.whole("life"));
}

bool Attackers::isWeak(const Record& attacker) {
  return attacker.whole("level") + crushLevels <= player().whole("level");
}

void Attackers::leave() {
  known().remove([](const Record& attacker) { return secondsLeft(attacker) == 0; });
  letOthersStrike();
  // Also true for an empty list, so there are strangers again once the last of them has gone.
  if (std::all_of(all().begin(), all().end(), isOwn)) publishOthers();
}

void Attackers::meet() {
  if (!Modes::closed("StrategyUIall/StrategyUIView_Assault").empty()) return;
  // The first victory since the last arrival brings nobody, and each later one does so with a
  // chance of one in two. That makes 1 + 2 = 3 victories on average.
  if (++known().victories == 1 || luck().below(victoriesBetween - 1) > 0) return;
  // Reset before the limit is checked: when four of the player's own are waiting, this arrival is
  // lost and the count starts over.
  known().victories = 0;
  if (std::count_if(all().begin(), all().end(), isOwn) >= mostOwn) return;
  Record attacker = stranger(player().whole("level"));
  attacker.set("own", 1);
  Notices::tell({Notice::Kind::Attacker, "", known().come(attacker, stay), {}});
}

void Attackers::publish(int id) {
  if (Record* attacker = known().all.find(id))
    attacker->set("published", static_cast<double>(ServerTime::now()));
}

void Attackers::letGo(int id) {
  known().all.remove(id);
}

void Attackers::refresh() {
  known().remove([](const Record& attacker) { return !isOwn(attacker); });
  publishOthers();
}

int Attackers::diamonds() {
  return player().whole("magic_diamonds");
}

void Attackers::buyDiamond() {
  if (diamonds() >= mostDiamonds) return Notices::say(Language::text("strategy", "diamondsFull"));
  if (pay({{Items::diamond, diamondPrice}})) player().add("magic_diamonds", 1);
}

int Attackers::score() {
  return Calendar::done(points);
}

bool Attackers::begin(int id) {
  if (!all().find(id)) Notices::say(Language::text("strategy", "escaped"));
  if (!all().find(id) || diamonds() == 0) return false;
  player().add("magic_diamonds", -1);
  return true;
}

BattleRecord Attackers::battle(int id) {
  // A copy: the raised level and the battle's other fields must not reach the list.
  Record row = known().all.of(id);
  row.set("foes", row.text("servant"));
  row.set("boss", row.text("servant"));
  // Level 31 becomes 46.
  row.set("level", std::floor(strength * row.number("level")));
  row.set("strips", strips);
  row.set("field", battlefield);
  return Battles::against(row);
}

Attackers::Earned Attackers::settle(int id, long long damage, const std::string& lifeLeft) {
  // Damage of 100000 gives a score of 125 and 7 trophies. The limit is applied before the cast, so
  // that huge damage still fits an int.
  const int score = static_cast<int>(std::min<long long>(damage / damageOfAPoint, 1'000'000));
  const Earned earned = {damage, score, score / pointsOfATrophy};
  Calendar::count(points, score);
  RoleData::get().gain(trophy, earned.trophies);
  countDamage(damage);
  if (!Battles::anyoneLeft(lifeLeft)) {
    known().all.remove(id);
    // Counted for a defeated attacker, not for a fight that leaves it alive.
    Deeds::did("attacker");
  } else if (Record* attacker = known().all.find(id)) {
    attacker->set("life", lifeLeft);
  }
  return earned;
}

Attackers::Earned Attackers::crush(int id) {
  const Record* attacker = all().find(id);
  // At level 30 the damage is 450000, which gives a score of 562 and 35 trophies. An attacker who
  // is no longer listed brings none.
  return settle(id, attacker ? crushDamage * attacker->whole("level") : 0, "0");
}
