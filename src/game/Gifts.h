#pragma once

#include <string>
#include <vector>

#include "game/Rewards.h"

// The gifts that the church teaches a class of servants, counted from 1. Each opens the one after it.
namespace Gifts {

constexpr int count = 20, mostLevels = 20;
constexpr int levelsForNext = 5;

const Record& row(int career, int gift);  // of the table "st_gift"
int level(int career, int gift);
bool isOpen(int career, int gift);
std::vector<Reward> priceOf(int level);
void raise(int career, int gift);

std::string gain(const Record& gift, int level);  // what it adds to the class's servants

}  // namespace Gifts
