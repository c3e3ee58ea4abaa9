#pragma once

#include "game/Records.h"

// Those who turn up after a fight and stay for a while. A record holds "servant", "level", "life" in percent,
// "until" when it stays, "own" for the player's and "published" where others may fight it too.
namespace Attackers {

Records& all();
int secondsLeft(const Record& attacker);
void leave();  // those whose time is over

// After a victory somebody may turn up, and the player is told.
void meet();
// Settles a fight: what the damage earns, and what is left of the attacker.
struct Earned {
  int score, trophies;
};
Earned settle(int id, long long damage, const std::string& lifeLeft);

}  // namespace Attackers
