#pragma once

#include "fight/BattleRecords.h"

struct SampleBattle {
  BattleSide own;
  BattleSide enemy;
};

// A servant of that class at a place of the line-up, with the strength 1 as good as those of the samples.
BattleUnit classUnit(int place, int servant, int career, float strength);

// One servant against four others and a boss.
SampleBattle bossSample();

// Five servants against five ordinary foes.
SampleBattle stageSample();

// The same five against a boss and two who stand before it.
SampleBattle raidSample();
