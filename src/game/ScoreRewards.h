#pragma once

#include "game/Record.h"

// What the player can take for the damage or points that a mode has counted: rows of the table
// "st_score_reward".
namespace ScoreRewards {

bool reached(const Record& row);
bool claimed(const Record& row);
void claim(const Record& row);

}  // namespace ScoreRewards
