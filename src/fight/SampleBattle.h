#pragma once

#include "fight/BattleRecords.h"

struct SampleBattle {
  BattleSide own;
  BattleSide enemy;
};

// One servant against four others and a boss.
SampleBattle bossSample();

// Five servants against five ordinary foes.
SampleBattle stageSample();

// The same five against a boss and two who stand before it.
SampleBattle raidSample();
