#pragma once

#include <vector>

#include "game/Record.h"

// The labyrinths of the table "st_labyrinth". Each can be walked through once a day, from 5:00 on; who leaves
// one finds it as it was, only the clock goes on. At every fork one way leads on. A move costs a die, whose
// points are the steps, and endurance for each step.
namespace Labyrinths {

constexpr int endurance = 39905, die = 30030;  // items
constexpr int ways = 3;                        // forward, left and right
constexpr int divinationPrice = 5;             // diamonds

enum State { New, Begun, Over };
State state(const Record& labyrinth);
int secondsLeft(const Record& labyrinth);  // until it closes, or opens again when it is over
bool enter(const Record& labyrinth);       // begins the walk or goes on with it; says so when it is over

// What the player does there.
enum Move { Refused, DeadEnd, Further, Exit };
Move go(const Record& labyrinth, int way);
bool closed(const Record& labyrinth, int way);  // is known to lead nowhere
bool divined(const Record& labyrinth);
bool divine(const Record& labyrinth);  // pays for it, once a fork
bool hasChest(const Record& labyrinth);
void openChest(const Record& labyrinth, bool inPassing = false);

// The merchant sells for half of what the stores take.
int offersLeft(const Record& labyrinth);
int offerPrice(const Record& labyrinth);  // diamonds
void buyOffer(const Record& labyrinth);

// Every morning the player has enough of both items for a good walk; more costs diamonds.
struct Supply {
  int item, morning, amount;
};
const Supply& supply(int item);
int priceOf(const Supply& supply);  // diamonds
void buySupply(int item);

void live();

}  // namespace Labyrinths
