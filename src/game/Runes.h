#pragma once

#include <string>

#include "game/Record.h"

// The five runes of a servant, counted from 1: four small ones and the big one, which grows with them.
namespace Runes {

constexpr int count = 5, big = 5;
constexpr int gain = 4;  // that each level adds to both attacks
constexpr int gems[] = {30015, 30027, 30039, 30051, 30063, 30075};

std::string picture(int rune);
int level(const Record& servant, int rune);
int highest(const Record& servant, int rune);  // that it may have by now
int grown(const Record& servant, int rune);    // towards the next level
int growthNeeded(int level);
bool mayDouble(int gem);  // what it brings

// Feeds it a gem; true when that has raised it.
bool grow(Record& servant, int rune, int gem);

}  // namespace Runes
