#pragma once

#include "fight/BattleRecords.h"
#include "game/Records.h"

// Those who turn up after a fight and stay for a while. A record holds "servant", "level", "life" in percent,
// "until" when it stays, "own" for the player's and "published" since when others wear it down. A fight
// against one takes a magic diamond.
namespace Attackers {

constexpr int mostDiamonds = 5, diamondPrice = 5;  // in diamonds

const Records& all();
int secondsLeft(const Record& attacker);
int lifeLeft(const Record& attacker);  // percent, of one who stays at least 1
bool isWeak(const Record& attacker);   // crushed without a fight
void leave();                          // those whose time is over; others are published in their place

// After a victory somebody may turn up, and the player is told.
void meet();
void publish(int id);
void letGo(int id);
void refresh();  // shows others that have been published

int diamonds();
void buyDiamond();
int score();  // of the day

// Takes the diamond for a fight; false when there is none, or when the attacker has gone, which it says.
bool begin(int id);
BattleRecord battle(int id);
// Settles a fight: what the damage earns, and what is left of the attacker.
struct Earned {
  long long damage;
  int score, trophies;
};
Earned settle(int id, long long damage, const std::string& lifeLeft);
Earned crush(int id);

}  // namespace Attackers
