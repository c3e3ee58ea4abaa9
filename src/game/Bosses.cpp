/*
 * Decides when a boss can be fought, prepares the battle and hands out the reward. `canFight` only
 * checks; the try is used up in `settle`, which has to follow each fight once. Values that change
 * with the weekday come from columns whose names end in its number.
 */
#include "game/Bosses.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "game/Battles.h"
#include "game/Calendar.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/countDamage.h"

namespace {

constexpr int opens = 12, closes = 20;  // o'clock
constexpr int triesADay = 2;
constexpr int silencing = 1003, silentDay = 3;  // a skill of the others, and on which day of the week
constexpr const char* fights = "boss fights";

// A row has values for each day, as "foes1" for Monday.
std::string today(const char* name) {
  return name + std::to_string(ServerTime::getDate().weekday);
}

}  // namespace

int Bosses::secondsLeft() {
  const ServerTime::Date now = ServerTime::getDate();
  const bool today = now.weekday == 1 || now.weekday == 3 || now.weekday == 5;
  if (!today || now.hour < opens || now.hour >= closes) return 0;
  // At 19:59:30 this gives (60 - 59) * 60 - 30 = 30 seconds, at noon 28800.
  return ((closes - now.hour) * 60 - now.min) * 60 - now.sec;
}

int Bosses::triesLeft() {
  return triesADay - Calendar::done(fights);
}

// The first obstacle found is the one that is told, from the hours to the level to the tries.
bool Bosses::canFight(const Record& boss) {
  if (!secondsLeft()) {
    Notices::say(Language::text("strategy", "bossHours"));
  } else if (RoleData::get().player_info.whole("level") < boss.whole("level")) {
    Notices::say(Language::text("tips", "opensAt", {boss.text("level")}));
  } else if (triesLeft() <= 0) {
    Notices::say(Language::text("strategy", "noTries"));
  } else {
    return true;
  }
  return false;
}

BattleRecord Bosses::battle(const Record& boss) {
  // `Battles::against` expects other column names, so they are filled in on a copy. There `level`
  // becomes the strength of the foes, while in the boss's own row it is the level the player
  // needs.
  Record row = boss;
  row.set("foes", boss.text(today("foes")));
  row.set("boss", boss.text("servant"));
  row.set("level", boss.text("strength"));
  BattleRecord battle = Battles::against(row);
  for (BattleUnit& unit : battle.enemy.units) {
    if (!unit.boss) unit.attr[ATTRTYPE::HURT_REDUCE_RATE] += 10 * boss.whole(today("guard"));
    // Attack grows by a percentage: 200 with an `attack` of 50 becomes 300.
    for (ATTRTYPE attack : {ATTRTYPE::WULI_ATTACK, ATTRTYPE::MOFA_ATTACK})
      unit.attr[attack] += unit.attr[attack] * boss.whole("attack") / 100;
    if (!unit.boss && ServerTime::getDate().weekday == silentDay) unit.skills.push_back({silencing});
  }
  return battle;
}

Reward Bosses::settle(const Record& boss, const BattleResult& result) {
  // Summed as a double, since the lives of a whole side may be more than an int holds.
  double lives = 0;
  for (const Fighter& fighter : result.fighters)
    if (fighter.side == 1) lives += fighter.fullLife;
  // Victory and defeat both use up a try.
  Calendar::count(fights);
  countDamage(result.damage);
  Reward reward = rewardOf(boss.text("reward"));
  // For a reward of 5, a defeat after half of all lives brings ceil(4 * 0.5) = 2 pieces, after the
  // slightest damage 1, and without damage none.
  if (!result.won)
    reward.amount = static_cast<int>(std::ceil((reward.amount - 1) * std::min(1.0, result.damage / lives)));
  if (reward.amount) RoleData::get().gain(reward.item, reward.amount);
  return reward;
}
