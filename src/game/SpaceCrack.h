#pragma once

#include <string>

#include "fight/BattleRecords.h"
#include "fight/BattleResult.h"
#include "game/Record.h"
#include "game/Rewards.h"

// The space crack: ten stages, won one after the other, anew every morning. One that has ever been won with
// all its stars can be swept.
namespace SpaceCrack {

constexpr int stages = 10, mostStars = 3;
constexpr int badge = 30047;  // the item that each star brings

int stars(int stage);  // won today; 0 before the first victory
int starsToday();      // of all stages
int next();            // the stage that follows those won today; the last one when all are
bool canSweep(int stage);

const Record& row(int stage);  // of the table "st_crack"
BattleRecord battle(int stage);
int power(int stage);  // fight power of its foes

// What a victory has brought: stones the first time, then badges for further stars.
struct Won {
  int points = 0;
  Reward stones{0, 0}, badges{0, 0};
};
Won win(int stage, int stars);

}  // namespace SpaceCrack
