#pragma once

#include "fight/SampleBattle.h"
#include "game/Records.h"

// The sides of a battle from what the player and the tables hold.

constexpr int teamPlaces = 6;

// One of the player's numbered line-ups; 0 is the chosen one. All but the class `weak` gain `bonus` percent.
BattleSide ownTeam(int lineup = 0, int weak = 0, int bonus = 0);
// The `foes` of a table's row, from the first place on, as strong as its `level`. One may be the `boss`, with
// `strips` of life over one another.
BattleSide foesOf(const Record& row);

// Who stands in another player's team, each with its `place`, level, stars and grade, and how they fight. It
// is always the same one, and as strong as the player's fight power.
Records servantsOf(const Record& player);
BattleSide teamOf(const Record& player);

// Lets everybody see who fights for the player and how strong they are.
void showTeam();
