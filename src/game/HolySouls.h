#pragma once

#include <array>
#include <string>
#include <vector>

#include "fight/BattleRecords.h"
#include "game/Record.h"
#include "game/Rewards.h"

// The player's holy souls: what they are worth and what raising them takes.
namespace HolySouls {

constexpr int mostStars = 6, levelsPerStar = 10;

// Life, magic attack, physical attack, magic defence, physical defence and critical hits.
using Attributes = std::array<int, 6>;
inline constexpr std::array types = {ATTRTYPE::HP,          ATTRTYPE::MOFA_ATTACK, ATTRTYPE::WULI_ATTACK,
                                     ATTRTYPE::MOFA_DEFEND, ATTRTYPE::WULI_DEFEND, ATTRTYPE::BAOJI_LEVEL};

std::vector<int> all();   // the player's own first
Record* find(int id);     // null for one that the player lacks
Record newcomer(int id);  // as it comes to the player
Reward priceOf(int id);   // of one that the player lacks
void summon(int id);
void deploy(int id);  // into the team that the player has chosen

int levelCap(const Record& soul);
Attributes attributesOf(const Record& soul, int levelsMore = 0);
int powerOf(const Record& soul);        // what it adds to the fight power of the chosen team
bool bonusReached(const Record& soul);  // the one that the whole team has from a soul with enough stars
BattleHolySoul inBattle(const Record& soul);
std::string attributeLine(const Attributes& values, size_t which, const char* between);

// Each pays, or says what stands in the way.
Reward priceOfLevel(const Record& soul);
void raise(Record& soul);
Reward priceOfStar(const Record& soul);
void addStar(Record& soul);

// The formation technique of the soul's quality, and its level.
const Record& techniqueOf(const Record& soul);
constexpr int mostTechniqueLevels = 30;
int techniqueLevel(const Record& technique);
std::string techniqueEffect(const Record& technique);  // at its level, as the player reads it
std::vector<Reward> priceOfTechnique(int level);       // from that level on
void strengthen(const Record& technique);

}  // namespace HolySouls
