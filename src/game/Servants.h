#pragma once

#include <array>
#include <string>

#include "game/Record.h"

// The player's servants: what they are worth and what the tables say about them. A servant's record holds
// its level, stars, grade and whatever else it has been given.
namespace Servants {

// The ones that every level raises.
enum Attribute { Life, PhysicalAttack, MagicAttack, PhysicalDefence, MagicDefence };
using Attributes = std::array<int, 5>;

constexpr int mostStars = 5;

// What each level adds.
constexpr Attributes breakthroughGain = {1200, 0, 0, 140, 185};
constexpr int runeGain = 4, strengthenGain = 10;  // to both attacks
constexpr int refineGain = 2;                     // percent of life and both attacks
constexpr int talentGain = 5;                     // percent of both attacks or defences

// What a treasure adds once it is strengthened far enough.
struct Milestone {
  int level;
  Attribute attribute;
  int percent;
};
constexpr Milestone milestones[] = {{30, MagicAttack, 5}, {40, MagicDefence, 8}, {50, Life, 10}};

Record* find(int id);                     // null for one that the player has not summoned
void add(int id);                         // to the player's
void teach(Record& servant, double exp);  // and tells the player
int lookOf(int id);  // the number of the pictures that show the player's: the servant's or the worn outfit's
const Record& careerOf(int id);
const Record& gradeOf(const Record& servant);

// The item whose pieces make up a servant, a master or a piece of equipment; 0 when there is none.
int fragmentOf(int whole);
int fragmentsForStar(const Record& servant);  // for the next one
int treasureOf(int id);                       // the item that is its own; 0 when there is none

// One of the numbers that a table's row lists, counted from 1.
int listed(const Record& row, const std::string& name, int place);

}  // namespace Servants
