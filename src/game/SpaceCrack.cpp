/*
 * Keeps two kinds of stars: today's in a calendar counter for each stage, and the best ever as
 * digits in the player's "crack_stars". What comes next, what can be swept and today's points are
 * all derived from these. win() is where they change, together with the best day's points in
 * "crack" and the rewards.
 */
#include "game/SpaceCrack.h"

#include <algorithm>

#include "game/Battles.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/RoleData.h"
#include "game/Team.h"

namespace {

std::string counter(int stage) {
  return "crack " + std::to_string(stage);
}

// One digit for each stage: the most stars that the player has ever won there.
std::string best() {
  std::string stars = RoleData::get().player_info.text("crack_stars");
  // Fills up with zeros for a player who has no entry yet, so that each stage has its digit.
  stars.resize(SpaceCrack::stages, '0');
  return stars;
}

// A star is worth as much as the number of its stage.
int pointsToday() {
  int points = 0;
  // Three stars on stages 1 and 2 are 3 + 6 = 9 points; all stars on ten stages are 165.
  for (int stage = 1; stage <= SpaceCrack::stages; ++stage) points += stage * SpaceCrack::stars(stage);
  return points;
}

}  // namespace

int SpaceCrack::stars(int stage) {
  return Calendar::done(counter(stage));
}

int SpaceCrack::starsToday() {
  int sum = 0;
  for (int stage = 1; stage <= stages; ++stage) sum += stars(stage);
  return sum;
}

int SpaceCrack::next() {
  int stage = 1;
  while (stage < stages && stars(stage)) ++stage;
  return stage;
}

bool SpaceCrack::canSweep(int stage) {
  // Sweeping needs stars still missing today and a best of three. Stages count from 1, digits from
  // 0.
  return stars(stage) < mostStars && best()[static_cast<size_t>(stage) - 1] == '0' + mostStars;
}

const Record& SpaceCrack::row(int stage) {
  return ConfigData::get("st_crack", stage);
}

BattleRecord SpaceCrack::battle(int stage) {
  return Battles::against(row(stage));
}

int SpaceCrack::power(int stage) {
  return powerOfFoes(row(stage));
}

SpaceCrack::Won SpaceCrack::win(int stage, int count) {
  Record& player = RoleData::get().player_info;
  // Only stars beyond today's count bring anything: three after two bring one, and a worse result
  // brings none.
  const int before = stars(stage), more = std::max(0, count - before);
  Won won = {.points = more * stage, .badges = {badge, more}};
  // Uses the count from before this victory, so the stones come once until the stage begins anew.
  if (before == 0) won.stones = rewardOf(row(stage).text("reward"));
  // A morning may have begun them anew since this one was chosen.
  if (stage <= next()) Calendar::count(counter(stage), more, Calendar::Renews::Morning);
  std::string most = best();
  char& star = most[static_cast<size_t>(stage) - 1];
  // Digits compare like their numbers, so a weaker victory leaves the best as it is.
  star = std::max(star, static_cast<char>('0' + count));
  player.set("crack_stars", most);
  // Has to follow the counting above, since pointsToday() reads the counters.
  player.set("crack", std::max(player.whole("crack"), pointsToday()));
  RoleData::get().gain(badge, more);
  Deeds::did("crack");
  if (won.stones.amount) RoleData::get().gain(won.stones.item, won.stones.amount);
  return won;
}
