#pragma once

#include <vector>

#include "fight/BattleRecords.h"
#include "game/Record.h"
#include "game/Rewards.h"

// The trial tower. Every morning everybody begins at its foot and climbs until they end the day's trial with
// a box. Floors that have been climbed before can be swept. Each stage can also be won against `stronger`
// foes, for more crowns.
namespace Tower {

constexpr int stages = 12;  // of a floor

// Where the player stands today, and the next stage there.
int floor();
int stage();
bool isOver();  // the day's box has been taken

bool hasBoss(int stage);
BattleRecord battle(bool stronger = false);
Reward win(bool stronger = false);  // the stage's crowns

int floorsToSweep();
Reward sweep();  // wins all their stages

// What a box holds today: it grows with the floors that have been climbed.
std::vector<Reward> rewards(const Record& box);
// Ends the trial. A box that is not for the player, or not yet, says why and is empty.
std::vector<Reward> open(const Record& box);

}  // namespace Tower
