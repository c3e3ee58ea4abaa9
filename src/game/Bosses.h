#pragma once

#include "fight/BattleRecords.h"
#include "fight/BattleResult.h"
#include "game/Record.h"
#include "game/Rewards.h"

// The boss battle: the bosses of the table "st_boss" can be fought on three days a week. Their damage
// rankings are those of all fights.
namespace Bosses {

int secondsLeft();  // until it closes; 0 while it is not open
int triesLeft();
// Whether the player can fight that boss now; otherwise says why not.
bool canFight(const Record& boss);

// From day to day more others stand beside a boss. The harder ones strike harder, but are no tougher.
BattleRecord battle(const Record& boss);
// A victory brings the boss's reward, a defeat after any damage at least one piece and at most one less: as
// much as the damage is of all lives.
Reward settle(const Record& boss, const BattleResult& result);

}  // namespace Bosses
