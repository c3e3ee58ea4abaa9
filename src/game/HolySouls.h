#pragma once

#include <array>

#include "fight/BattleRecords.h"
#include "game/Record.h"
#include "game/Rewards.h"

// The player's holy souls: what they are worth and what raising them takes.
namespace HolySouls {

constexpr int mostStars = 6;

// Life, magic attack, physical attack, magic defence, physical defence and critical hits.
using Attributes = std::array<int, 6>;
inline constexpr std::array types = {ATTRTYPE::HP,          ATTRTYPE::MOFA_ATTACK, ATTRTYPE::WULI_ATTACK,
                                     ATTRTYPE::MOFA_DEFEND, ATTRTYPE::WULI_DEFEND, ATTRTYPE::BAOJI_LEVEL};

Record& find(int id);
int levelCap(const Record& soul);
Attributes attributesOf(const Record& soul, int levelsMore = 0);
int powerOf(const Record& soul);        // what it adds to the fight power of each servant in its team
bool bonusReached(const Record& soul);  // the one that the whole team has from a soul with enough stars
BattleHolySoul inBattle(const Record& soul);
std::string attributeLine(const Attributes& values, size_t which, const char* between);

Reward priceOfLevel(const Record& soul);
Reward priceOfStar(const Record& soul);

// The formation technique of the soul's quality, and its level.
const Record& techniqueOf(const Record& soul);
int techniqueLevel(const Record& technique);
void strengthen(const Record& technique);

}  // namespace HolySouls
