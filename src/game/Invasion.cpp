/*
 * Runs the day of the invasion: bosses open at their hours, the others strike them by the clock,
 * and the player fights, earns trophies and throws dice for the loot of the fallen. The state is
 * reached through today(), which closes a past day and makes up the strikes due by now before it
 * hands the day out. The others and the player both take life through strike(), which also fixes
 * the killer and the points to beat.
 */
#include "game/Invasion.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "game/Battles.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Team.h"
#include "game/countDamage.h"
#include "game/luck.h"

namespace {

constexpr int strikeEvery = 20;  // minutes, of the others
constexpr int lastMinute = 24 * 60 - 1;
constexpr int highest = 100;       // points of a throw
constexpr int killersReward = 50;  // trophies
constexpr int trophy = 39912;      // item
// Keys of Foe::damage and values of Foe::killer, next to the ids of "st_invader", which must
// therefore differ from both.
constexpr int self = 0, nobody = -1;
constexpr int field = 2;  // of the table "st_fight"

constexpr const char* scored = "invasion score";

// Life is counted in percent of the boss's full life, but damage in points of life. A rolled of 0
// means that no dice have been thrown yet.
struct Foe {
  double life = 100;  // percent
  int strikes = 0, fights = 0;
  std::map<int, double> damage;
  int killer = nobody;
  int rolled = 0, toBeat = 0;
  bool won = false;
};

struct Day {
  int number = 0;
  std::map<int, Foe> foes;
  bool signedUp = false;
  bool rollsAlone = true;  // also on the days to come
};

std::string say(std::string_view name, std::initializer_list<std::string> values = {}) {
  return Language::text("invasion", name, values);
}

std::string nameOf(const Record& boss) {
  return itemRecord(boss.whole("servant")).text("name");
}

int minutesOfDay() {
  const ServerTime::Date now = ServerTime::getDate();
  return 60 * now.hour + now.min;
}

Record asFoe(const Record& boss) {
  Record row = boss;
  row.set("foes", boss.text("servant"));
  row.set("boss", boss.text("servant"));
  row.set("field", field);
  return row;
}

// Asks for the boss without a "life" of its own, unlike battle(). Only the first unit counts; the
// 1 keeps divisions by the result possible when there is none.
double fullLife(const Record& boss) {
  const BattleSide side = foesOf(asFoe(boss));
  return side.units.empty() ? 1 : side.units.front().cur_hp;
}

// Takes a part of the boss's life. Whoever takes the last of it has killed it, and the others throw their
// dice.
void strike(Foe& foe, int who, double percent, double damage) {
  foe.life = std::max(0.0, foe.life - percent);
  foe.damage[who] += damage;
  if (foe.life > 0) return;
  foe.killer = who;
  // The player can always throw more.
  for (size_t i = 0; i < ConfigData::table("st_invader").size(); ++i)
    foe.toBeat = std::max(foe.toBeat, 1 + luck().below(highest - 1));
}

// The others take turns while the boss is there.
void fightOn(const Record& boss, Foe& foe, int minutes) {
  const ConfigData::Table& team = ConfigData::table("st_invader");
  // A boss that opens at 12 has 50 / 20 = 2 strikes due at 12:50; before the opening hour the
  // result is not above 0. As strikes remembers what has been done, asking again within the same
  // 20 minutes adds nothing.
  const int due = (minutes - 60 * boss.whole("opens")) / strikeEvery;
  if (foe.strikes >= due || foe.killer != nobody || team.empty()) return;
  const double full = fullLife(boss);
  for (; foe.strikes < due && foe.killer == nobody; ++foe.strikes) {
    const auto& [id, member] = *std::next(team.begin(), foe.strikes % static_cast<int>(team.size()));
    // With 3 percent left, a member with a part of 5 takes 3 and gets damage for 3.
    const double percent = std::min(foe.life, member.number("part"));
    strike(foe, id, percent, std::round(full * percent / 100));
  }
  changed();
}

// Answers the points.
int throwDice(Foe& foe) {
  const int points = 1 + luck().below(highest);
  // The best throw is kept, but this throw alone decides, and equal points lose.
  foe.rolled = std::max(foe.rolled, points);
  foe.won = points > foe.toBeat;
  changed();
  return points;
}

void throwAlone(Day& day) {
  if (!day.signedUp || !day.rollsAlone) return;
  for (const auto& [id, boss] : ConfigData::table("st_invasion")) {
    Foe& foe = day.foes[id];
    // One free throw for each fallen boss that the player has fought. Once rolled is set, later
    // calls pass over it.
    if (foe.killer == nobody || foe.fights == 0 || foe.rolled > 0) continue;
    const int points = throwDice(foe);
    if (!foe.won) continue;
    Mails::send(say("from"), say("from"), say("mail", {std::to_string(points), nameOf(boss)}),
                {rewardOf(boss.text("loot"))});
  }
}

void liveUntil(Day& day, int minutes) {
  for (const auto& [id, boss] : ConfigData::table("st_invasion")) fightOn(boss, day.foes[id], minutes);
}

Day& today() {
  Day& day = Game::state<Day>();
  if (const int number = Calendar::number(Calendar::Renews::Day); day.number != number) {
    if (day.signedUp) liveUntil(day, lastMinute);  // the player may have been away since
    // Has to come after the last strikes, which may have felled more bosses, and before the day is
    // replaced, which would lose its loot.
    throwAlone(day);
    day = {.number = number, .foes = {}, .rollsAlone = day.rollsAlone};
  }
  liveUntil(day, minutesOfDay());
  return day;
}

Foe& foeOf(const Record& boss) {
  return today().foes[boss.whole("id")];
}

int trophiesFor(const Record& boss, double damage) {
  return static_cast<int>(boss.number("trophies") * damage / fullLife(boss));
}

double percentTaken(const BattleResult& result) {
  double percent = 0;
  for (const Fighter& fighter : result.fighters) {
    // A unit with a full life of 1000 that came with 600 and ends with 350 has lost 25 percent. A
    // negative sum is raised to 0 below, so a fight gives no life back to the boss.
    if (fighter.side == 1) percent += 100.0 * (fighter.unit.cur_hp - fighter.life) / fighter.fullLife;
  }
  return std::max(0.0, percent);
}

bool refuse(const char* reason) {
  Notices::say(say(reason));
  return false;
}

}  // namespace

Invasion::State Invasion::state(const Record& boss) {
  const Foe& foe = foeOf(boss);
  return foe.killer != nobody ? Fallen : minutesTo(boss) > 0 ? Waits : foe.life < 100 ? Fighting : Open;
}

int Invasion::minutesTo(const Record& boss) {
  return std::max(0, 60 * boss.whole("opens") - minutesOfDay());
}

double Invasion::lifeLeft(const Record& boss) {
  return foeOf(boss).life;
}

int Invasion::triesLeft(const Record& boss) {
  return tries - foeOf(boss).fights;
}

bool Invasion::canFight(const Record& boss) {
  if (!signedUp()) return refuse("signUpFirst");
  if (state(boss) == Waits) return refuse("notThere");
  if (state(boss) == Fallen) return refuse("beaten");
  return triesLeft(boss) > 0 || refuse("noTries");
}

BattleRecord Invasion::battle(const Record& boss) {
  Record row = asFoe(boss);
  row.set("life", std::to_string(foeOf(boss).life));
  return Battles::against(row);
}

Invasion::Earned Invasion::settle(const Record& boss, const BattleResult& result) {
  Foe yesterdays;  // who has not signed up began to fight before midnight
  // Signing up ends with the day. The strike then goes into a record that is dropped, while
  // trophies and exp are still paid.
  Foe& foe = signedUp() ? foeOf(boss) : yesterdays;
  ++foe.fights;
  countDamage(result.damage);
  const double before = foe.life, damage = static_cast<double>(result.damage);
  RoleData& role = RoleData::get();
  Calendar::count(scored, static_cast<int>(std::min(damage, 1e9)), Calendar::Renews::Week);
  // What the ranking tells for all fights together, less what the earlier ones have brought.
  const double dealt = foe.damage[self];
  // Both totals are cut to whole trophies before the difference is taken, so small fights lose
  // nothing: with 200 trophies for a life of 1000, two fights of 8 damage bring 1 and then 3 - 1 =
  // 2.
  Earned earned = {result.left ? 0 : boss.whole("exp"),
                   trophiesFor(boss, dealt + damage) - trophiesFor(boss, dealt)};
  if (foe.killer == nobody) {  // others may have been quicker
    // A won fight takes exactly what was left, so that rounding in percentTaken() cannot keep the
    // boss alive.
    strike(foe, self, result.won ? before : percentTaken(result), damage);
    if (foe.killer == self) earned.trophies += killersReward;
  }
  role.gain(trophy, earned.trophies);
  role.learn(earned.exp);
  changed();
  return earned;
}

std::vector<Invasion::Damage> Invasion::ranking(const Record& boss) {
  const Foe& foe = foeOf(boss);
  std::vector<Damage> all;
  for (const auto& [who, damage] : foe.damage) {
    const bool killed = who == foe.killer;
    all.push_back({who, damage, trophiesFor(boss, damage) + (killed ? killersReward : 0), killed});
  }
  std::stable_sort(all.begin(), all.end(),
                   [](const Damage& one, const Damage& other) { return one.damage > other.damage; });
  return all;
}

int Invasion::score() {
  return Calendar::done(scored);
}

int Invasion::killer(const Record& boss) {
  return foeOf(boss).killer;
}

double Invasion::damageToday(int who) {
  double sum = 0;
  for (const auto& [id, foe] : today().foes) {
    if (const auto done = foe.damage.find(who); done != foe.damage.end()) sum += done->second;
  }
  return sum;
}

bool Invasion::signedUp() {
  return today().signedUp;
}

void Invasion::signUp() {
  today().signedUp = true;
  changed();
  Notices::say(say("signedUp"));
}

int Invasion::rolled(const Record& boss) {
  return foeOf(boss).rolled;
}

int Invasion::toBeat(const Record& boss) {
  return foeOf(boss).toBeat;
}

bool Invasion::won(const Record& boss) {
  return foeOf(boss).won;
}

bool Invasion::canRoll(const Record& boss) {
  const Foe& foe = foeOf(boss);
  if (!signedUp()) return refuse("signUpFirst");
  if (foe.killer == nobody) return refuse("noLoot");
  if (foe.fights == 0) return refuse("notFought");
  // A throw after a win is refused without a word. The first throw is free, later ones need a
  // lucky coin.
  return !foe.won && (foe.rolled == 0 || canPay({{luckyCoin}}));
}

void Invasion::roll(const Record& boss) {
  if (!canRoll(boss)) return;
  Foe& foe = foeOf(boss);
  // Has to be looked at before throwDice(), which sets rolled and would make the first throw cost
  // a coin too.
  if (foe.rolled > 0) pay({{luckyCoin}});
  const int points = throwDice(foe);
  if (foe.won) return giveRewards({rewardOf(boss.text("loot"))});
  Notices::say(say("rollLost", {std::to_string(points), std::to_string(foe.toBeat)}));
}

bool Invasion::rollsAlone() {
  return today().rollsAlone;
}

void Invasion::rollAlone(bool yes) {
  today().rollsAlone = yes;
  changed();
}

void Invasion::live() {
  // today() comes first and lets the others strike, so a boss that falls just now gets its throw
  // in the same call.
  throwAlone(today());
}
