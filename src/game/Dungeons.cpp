/*
 * Prepares and settles the three kinds of daily battles. The caller asks canFight, has the battle
 * fought from the record that is built here, and hands the result to the matching end function,
 * which uses up a try and pays out. Tries and the day's damage are Calendar counts; the best
 * damage stays in the player's record.
 */
#include "game/Dungeons.h"

#include <algorithm>
#include <limits>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/ServerTime.h"
#include "game/taken.h"

namespace {

// Indexed by Kind, as is the array in tries, so the order of both must follow the enum.
constexpr const char* counts[] = {"legend", "class battle", "gold battle"};
constexpr const char* damageCount = "gold battle damage";
constexpr int legendField = 2, classField = 1, goldField = 21;  // of the table "st_fight"

}  // namespace

int Dungeons::tries(Kind kind) {
  static constexpr int each[] = {5, 3, 2};
  return each[kind];
}

int Dungeons::triesLeft(Kind kind) {
  return std::max(0, tries(kind) - Calendar::done(counts[kind]));
}

bool Dungeons::canFight(Kind kind) {
  if (triesLeft(kind) > 0) return true;
  Notices::say(Language::text("daily", "noTries"));
  return false;
}

BattleRecord Dungeons::legend(const Record& row) {
  // A copy, because the row belongs to the shared table. The boss takes the second of the four
  // places among the foes.
  Record battle = row;
  battle.set("foes", "6016 " + row.text("boss") + " 6012 6046");
  battle.set("field", legendField);
  return Battles::against(battle);
}

BattleRecord Dungeons::ofClass(const Record& row, int career) {
  Record battle = row;
  battle.set("weak", career);
  battle.set("field", classField);
  return Battles::against(battle);
}

BattleRecord Dungeons::gold() {
  return Battles::against(ConfigData::get("st_fight", goldField));
}

// The experience is double there.
Battles::Spoils Dungeons::endLegend(const Record& row, const BattleResult& result) {
  // Counted before the result is looked at, so a lost battle costs a try as well.
  Calendar::count(counts[Legend]);
  Deeds::did("legend");
  if (!result.won) return {};
  Record fight = ConfigData::get("st_fight", legendField);
  // Doubled in the copy alone: 120 become 240 for this battle, and the table keeps its 120.
  for (const char* exp : {"exp", "servant_exp"}) fight.set(exp, 2 * fight.number(exp));
  return Battles::earn(result, fight, {{Servants::fragmentOf(row.whole("boss")), row.whole("fragments")}});
}

Battles::Spoils Dungeons::endClass(const Record& row, const BattleResult& result) {
  Calendar::count(counts[Class]);
  if (!result.won) return {};
  return Battles::earn(result, ConfigData::get("st_fight", classField), rewardsOf(row));
}

int Dungeons::endGold(long long all) {
  // Calendar and the records take an int, so a damage of 3,000,000,000 is cut to 2,147,483,647
  // instead of overflowing in the cast.
  const int damage = static_cast<int>(std::min<long long>(all, std::numeric_limits<int>::max()));
  // At 200 damage for a piece of gold, 5000 damage bring 25. The lower limit of 1 prevents a
  // division by zero where the row has no such value.
  const int gold = damage / std::max(1, ConfigData::get("st_fight", goldField).whole("damage_for_gold"));
  Calendar::count(counts[Gold]);
  Calendar::count(damageCount, damage);
  Record& player = RoleData::get().player_info;
  player.set("gold_best", std::max(bestDamage(), damage));
  RoleData::get().change("gold", gold);
  return gold;
}

int Dungeons::careerOn(int weekday, int entry) {
  // Each weekday takes the next two careers and starts over after the last. With five careers,
  // weekday 3 and entry 2 give (4 + 1) % 5 + 1 = 1.
  return (entries * (weekday - 1) + entry - 1) % Servants::careers + 1;
}

bool Dungeons::isOpen(int career) {
  const int today = ServerTime::getDate().weekday;
  // These two calls stand for the day's entries; whoever changes `entries` must change them too.
  if (careerOn(today, 1) == career || careerOn(today, 2) == career) return true;
  Notices::say(Language::text("daily", "closed"));
  return false;
}

int Dungeons::bestDamage() {
  return RoleData::get().player_info.whole("gold_best");
}

int Dungeons::damageToday() {
  return Calendar::done(damageCount);
}

bool Dungeons::claimed(const Record& step) {
  return taken("st_gold_battle", step.whole("id")) > 0;
}

void Dungeons::claim(const Record& step) {
  // A second claim does nothing and says nothing, while too little damage is told to the player.
  if (claimed(step)) return;
  if (damageToday() < step.whole("damage"))
    return Notices::say(Language::text("daily", "damage", {step.text("damage")}));
  // Uses the same table name and id as claimed, which is how the step is known to be taken later.
  take("st_gold_battle", step.whole("id"));
  giveRewards({{Items::gold, step.whole("gold")}});
}
