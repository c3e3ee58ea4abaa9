#pragma once

#include <string>
#include <vector>

#include "fight/BattleResult.h"
#include "game/Record.h"

// The invasion: every day the bosses of the table "st_invasion" come one after the other. The player and the
// team of "st_invader" wear down the same life, and dice for the loot of whoever has fallen.
namespace Invasion {

enum State { Waits, Open, Fighting, Fallen };
State state(const Record& boss);
int minutesTo(const Record& boss);    // until it comes
double lifeLeft(const Record& boss);  // percent

constexpr int tries = 3;  // for each boss
int triesLeft(const Record& boss);
bool canFight(const Record& boss);  // otherwise says why not
BattleRecord battle(const Record& boss);
struct Earned {
  int exp, trophies;
};
Earned settle(const Record& boss, const BattleResult& result);

// Who has done how much damage to a boss, the best first. The player has the number 0, the others have their
// id.
struct Damage {
  int who;
  double damage;
  int trophies;
  bool killer;  // who gets more for it
};
std::vector<Damage> ranking(const Record& boss);
int score();                     // the player's damage of this week, which brings rewards
int killer(const Record& boss);  // -1 while it lives
double damageToday(int who);     // to all bosses

bool signedUp();
void signUp();

// The dice for the loot of a fallen boss that the player has fought. The first throw is free, further ones
// cost a lucky coin.
constexpr int luckyCoin = 30056;
int rolled(const Record& boss);  // the player's best; 0 before the first throw
int toBeat(const Record& boss);  // the others' best
bool won(const Record& boss);
bool canRoll(const Record& boss);  // otherwise says why not
void roll(const Record& boss);
// Whether the first throw is made as soon as a boss falls.
bool rollsAlone();
void rollAlone(bool yes);

void live();

}  // namespace Invasion
