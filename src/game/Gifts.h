#pragma once

#include <string>
#include <vector>

#include "game/Rewards.h"

// The gifts that the church teaches a class of servants, counted from 1. They open one another.
namespace Gifts {

constexpr int count = 20, mostLevels = 20;
constexpr int levelsForNext = 5;

const Record& row(int career, int gift);  // of the table "st_gift"
int level(int career, int gift);
int opener(int gift);  // the one that has to rise before it; 0 for the first
bool isOpen(int career, int gift);
std::vector<Reward> priceOf(int level);
void raise(int career, int gift);
bool canRaise(int career);  // any, with what the player has

// Takes back all that the class has learned, for diamonds, and returns what that took.
constexpr int resetPrice = 100;
std::vector<Reward> spent(int career);
void reset(int career);

std::string gain(const Record& gift, int level);  // what it adds to the class's servants

}  // namespace Gifts
