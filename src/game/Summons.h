#pragma once

#include <vector>

#include "game/Rewards.h"

// Summoning: what it takes, and who or what comes.
namespace Summons {

// Rows of the table "st_call".
enum Kind { OfClass = 1, OfServant, One, Ten };

// What a summons has brought. A servant whom the player had already comes as fragments.
struct Summoned {
  Reward reward;
  int servant = 0;  // 0 for a thing
  bool known = false;
};

constexpr int soul = 39907, souls = 20;  // the item that every summons brings besides, and how many

std::vector<Reward> priceOf(Kind kind);
bool isFree(Kind kind);  // the first single one of each day
// Hands the player what has come. Without the means it tells what is missing, and nothing comes.
std::vector<Summoned> draw(Kind kind);

int careerOfToday();  // whom the summons of a class brings

// Whom the limited summons can call: other ones each week. The player chooses one of them.
std::vector<int> limited();
int chosen();
void choose(int servant);
int secondsLeft();  // until others take their place

}  // namespace Summons
