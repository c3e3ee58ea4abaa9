#pragma once

#include "game/Rewards.h"

// The lucky dial. Its slots are the table "st_dial"; each turn adds to the points that the week's ranking
// counts.
namespace Dial {

int price(int turns);  // diamonds; the day's first single turn is free
int points();          // of this week

struct Turned {
  int slot = 0;  // where the dial stops at last; 0 when the player could not pay
  std::vector<Reward> won;
};
Turned turn(int times);

const std::vector<Reward>& gains();  // the latest first

}  // namespace Dial
