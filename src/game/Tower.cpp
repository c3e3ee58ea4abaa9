/*
 * Runs the daily climb from a single counter of stages passed, from which both the floor and the
 * stage on it are worked out. Winning and sweeping both go through pass, which pays the crowns,
 * moves the counter and records the highest floor reached. Opening a box sets a second counter
 * that ends the trial; both renew in the morning.
 */
#include "game/Tower.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "game/Battles.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/Vip.h"

namespace {

constexpr int crown = 39910;                       // the item that the tower yields
constexpr int firstLevel = 15, squareALevel = 26;  // of the foes, who grow with the square of the floor
constexpr int floorsForACrown = 10;                // after so many a stage brings one more
constexpr int floorsForAPortion = 10;              // so many fill a box once more
constexpr double strongerLevels = 1.25;
constexpr int strongerCrowns = 2;
constexpr const char *climbed = "tower stage", *over = "tower over";

Record& player() {
  return RoleData::get().player_info;
}

int floorOf(int passed) {
  // 30 stages passed means floor 3, with stage 7 next.
  return 1 + passed / Tower::stages;
}

const Record& row(int stage) {
  return ConfigData::get("st_tower", stage);
}

// Also adds the crowns to the role; the reward returned tells what was given and must not be added
// again. `times` multiplies the floor's extra crowns too.
Reward pass(int count, int times = 1) {
  const int before = Calendar::done(climbed);
  Reward crowns = {crown, 0};
  // Each stage counts with the floor it lies on, as a sweep may cross several: with 108 passed the
  // next is stage 1 of floor 10 and brings one crown more.
  for (int passed = before; passed < before + count; ++passed)
    crowns.amount +=
        times * (row(1 + passed % Tower::stages).whole("crowns") + floorOf(passed) / floorsForACrown);
  Calendar::count(climbed, count, Calendar::Renews::Morning);
  Deeds::did("tower", count);
  // Must follow the count, as floor() reads the counter. The twelfth stage of a floor thus already
  // records the next floor.
  player().set("tower", std::max(player().whole("tower"), Tower::floor()));
  RoleData::get().gain(crown, crowns.amount);
  return crowns;
}

}  // namespace

int Tower::floor() {
  return floorOf(Calendar::done(climbed));
}

int Tower::stage() {
  return 1 + Calendar::done(climbed) % stages;
}

bool Tower::isOver() {
  return Calendar::done(over) > 0;
}

bool Tower::hasBoss(int stage) {
  return row(stage).has("boss");
}

BattleRecord Tower::battle(bool stronger) {
  // A copy, so the table's row keeps its own level.
  Record foes = row(stage());
  // Floor 10 adds 15 + 100 / 26 = 18 to the row's level.
  foes.add("level", firstLevel + floor() * floor() / squareALevel);
  if (stronger) foes.set("level", std::floor(strongerLevels * foes.number("level")));
  return Battles::against(foes);
}

Reward Tower::win(bool stronger) {
  return pass(1, stronger ? strongerCrowns : 1);
}

int Tower::floorsToSweep() {
  return std::max(0, player().whole("tower") - floor());
}

Reward Tower::sweep() {
  // Stages already won on this floor are taken off: best floor 5, standing on floor 3 at stage 7,
  // gives 24 - 6 = 18 and ends at the foot of floor 5. With nothing to sweep the difference can
  // fall below 0.
  return pass(std::max(0, floorsToSweep() * stages - (stage() - 1)));
}

std::vector<Reward> Tower::rewards(const Record& box) {
  std::vector<Reward> rewards = rewardsOf(box);
  // Floors 1 to 9 give the box once, floor 10 twice, floor 20 three times.
  for (Reward& reward : rewards) reward.amount *= 1 + floor() / floorsForAPortion;
  return rewards;
}

std::vector<Reward> Tower::open(const Record& box) {
  auto refuse = [](const std::string& reason) {
    Notices::say(reason);
    return std::vector<Reward>();
  };
  if (isOver()) return refuse(Language::text("strategy", "trialOver"));
  if (Calendar::done(climbed) == 0) return refuse(Language::text("strategy", "trialNotBegun"));
  if (vipLevel() < box.whole("vip")) return refuse(Language::text("strategy", "boxVip", {box.text("vip")}));
  // Paid after every refusal, so a refused box costs nothing.
  if (!pay({{Items::diamond, box.whole("price")}})) return {};
  const std::vector<Reward> won = rewards(box);
  for (const Reward& reward : won) RoleData::get().gain(reward.item, reward.amount);
  Calendar::count(over, 1, Calendar::Renews::Morning);
  return won;
}
