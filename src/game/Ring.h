#pragma once

#include <string>

#include "fight/BattleResult.h"
#include "game/Records.h"

// The gold-stake ring: whoever posts a challenge and whoever takes it up put in the same stake, and the
// winner takes both.
namespace Ring {

constexpr int stakeStep = 5000, mostStake = 100000;

// The others' challenges, each with its `player`, `stake` and `text`. Paying for one takes it off the list.
const Records& challenges();
bool takeUp(int id);
// After the fight for a stake.
void settle(const std::string& player, int stake, const BattleResult& result,
            const std::string& message = "");

int posted();  // the player's own stake while nobody has taken it up; 0 without one
void post(int stake, const std::string& shout);  // a few times a day, as others have to come
void cancel();

// The player's fights, the latest first: `player`, `stake`, whether they were `won`, and the number of
// the `battle`.
const Records& fights();

void live();  // others come with challenges, and to the player's

}  // namespace Ring
