#pragma once

#include "fight/SampleBattle.h"
#include "game/Records.h"

// The sides of a battle from what the player and the tables hold.

// One of the player's numbered line-ups; 0 is the chosen one. All but the class `weak` gain `bonus` percent.
BattleSide ownTeam(int lineup = 0, int weak = 0, int bonus = 0);
// One of the player's servants, about to release its super skill.
BattleUnit aloneWithSuperSkill(const Record& servant);
// The `foes` of a table's row, from the first place on, as strong as its `level`. One may be the `boss`, with
// `strips` of life over one another.
BattleSide foesOf(const Record& row);
int powerOfFoes(const Record& row);  // their fight power

// Who stands in another player's team, each with its `place`, level, stars and grade, and how they fight. It
// is always the same one, and as strong as the player's fight power.
Records servantsOf(const Record& player);
BattleSide teamOf(const Record& player);

// Makes everybody there stronger, or weaker.
void scale(BattleSide& side, double by);

// Lets everybody see who fights for the player and how strong they are.
void showTeam();
