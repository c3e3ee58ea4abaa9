#pragma once

#include "fight/SampleBattle.h"
#include "game/Record.h"

// The sides of a battle from what the player and the tables hold.

// The player's line-up. All but the class `weak` gain `bonus` percent.
BattleSide ownTeam(int weak = 0, int bonus = 0);
// The `foes` of a table's row, from the first place on, as strong as its `level`. One may be the `boss`, with
// `strips` of life over one another.
BattleSide foesOf(const Record& row);

// What a line-up is worth.
int fightPowerOf(const Record& lineup);
