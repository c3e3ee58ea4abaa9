#pragma once

#include <string>
#include <vector>

#include "game/Rewards.h"

// The church's handbooks, one for each class of servants. Every servant of the class that has come far enough
// opens a level.
namespace Books {

constexpr int neededStars = 3, neededGrade = 4;

int level(int career);
std::vector<int> servants(int career);  // all there are, the player's own first
std::vector<Reward> priceOf(int level);
void raise(int career);

std::string gain(int career, int level);  // what that level adds to all servants, as "物攻 +30"

}  // namespace Books
