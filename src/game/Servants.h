#pragma once

#include <array>
#include <string>

#include "game/Record.h"
#include "game/Rewards.h"

// The player's servants: what they are worth and what the tables say about them. A servant's record holds
// its level, stars, grade and whatever else it has been given.
namespace Servants {

// The ones that every level raises.
enum Attribute { Life, PhysicalAttack, MagicAttack, PhysicalDefence, MagicDefence };
using Attributes = std::array<int, 5>;

constexpr int mostStars = 5, careers = 7;

Record* find(int id);  // null for one that the player has not summoned
void add(int id);      // to the player's
bool summon(int id);   // for its fragments

// The experience that it can still gather: no servant rises above its player's level.
double room(const Record& servant);
void train(Record& servant, double exp);
// So much for each of the items, and tells the player. Takes no more of them than it needs, and none for whom
// nothing can be taught.
bool teach(Record& servant, double exp, Reward price);

int lookOf(int id);  // the number of the pictures that show the player's: the servant's or the worn outfit's
const Record& careerOf(int id);
const Record& gradeOf(const Record& servant);

// The item whose pieces make up a servant, a master or a piece of equipment; 0 when there is none.
int fragmentOf(int whole);
int fragmentsForStar(const Record& servant);  // for the next one
bool addStar(Record& servant);                // pays for it, or tells what is missing

// Talents count from 1. Each opens with a star and strengthens "attack" or "defend", as the player likes.
constexpr int talentGain = 5;  // percent of both attacks or defences
constexpr int starsForTalent(int talent) {
  return talent + 1;
}
void chooseTalent(Record& servant, int talent, const std::string& choice);

// One of the numbers that a table's row lists, counted from 1.
int listed(const Record& row, const std::string& name, int place);

}  // namespace Servants
