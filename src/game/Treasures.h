#pragma once

#include <vector>

#include "game/Record.h"
#include "game/Rewards.h"
#include "game/Servants.h"

// The treasure that some servants have of their own. It makes their super skill likelier.
namespace Treasures {

// What each level adds: a percent of super skills and this to both attacks, and percents of life and both
// attacks.
constexpr int strengthenGain = 10, refineGain = 2;
constexpr int rate = 10;  // percent of super skills that a treasure brings as it is

// What it adds once it is strengthened far enough.
struct Milestone {
  int level;
  Servants::Attribute attribute;
  int percent;
};
constexpr Milestone milestones[] = {
    {30, Servants::MagicAttack, 5}, {40, Servants::MagicDefence, 8}, {50, Servants::Life, 10}};

int of(int servant);  // its item; 0 when there is none
bool has(int item);   // in the bag or worn. A second one can only be sold
bool worn(int item);
bool worn(const Record& servant);
void wear(Record& servant);  // takes it from the player's bag

Reward strengthenPrice(int level, bool inDiamonds);  // from that level on
void strengthen(Record& servant, bool forDiamonds);
constexpr int mostRefines = 20;
std::vector<Reward> refinePrice(int level);
void refine(Record& servant);

}  // namespace Treasures
