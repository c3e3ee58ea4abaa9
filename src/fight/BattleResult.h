#pragma once

#include <array>
#include <vector>

#include "fight/BattleEvent.h"
#include "fight/BattleRecords.h"
#include "fight/Fighter.h"

// What one of those who fight has done.
struct BattleStat {
  long long damage = 0;
  long long taken = 0;
  long long healing = 0;
  int hits = 0;
  int criticals = 0;
  int missed = 0;
};

// How a battle went, for the rules that settle it.
struct BattleResult {
  bool won = false;
  bool left = false;              // the player did not wait for the end; it counts as lost
  long long damage = 0;           // that the own side has done
  std::vector<Fighter> fighters;  // as they have come through
  std::array<std::array<BattleStat, Seat::holySoul + 1>, 2> stats{};  // by side and place
  BattleRecord record;                                                // shows the battle again
};
