#pragma once

#include <string>
#include <vector>

#include "fight/BattleResult.h"
#include "game/Record.h"
#include "game/Rewards.h"

// Who fights whom, and what it brings. A battle is begun from its record; `BattleResult` tells how it went.
namespace Battles {

// The player's team against the `foes` of a table's row, as strong as its `level`. The row may name a `boss`
// with `strips` of life, the `life` that is left of them, the `field` they fight on, and the class that is
// `weak` there while the others gain a `bonus`. `lineup` is one of the player's numbered ones, 0 the chosen
// one.
BattleRecord against(const Record& row, int lineup = 0);
// Against another player's team, as it is shown to everybody, and one of `knownPlayers` against another. The
// second side has better days and worse ones.
BattleRecord againstPlayer(const Record& player, int lineup = 0);
BattleRecord between(const Record& one, const Record& other, int lineup = 0);
// A servant of the player's alone, who shows what its super skill does to weaker foes.
BattleRecord tryOut(const Record& servant);

// Fights a battle that nobody watches: other players' ones, or those that are settled at once. Its result
// holds the record for whoever wants to see it later.
BattleResult fightOut(const BattleRecord& battle);

// Keeps a battle for this session, so that a record can hold its number. None is shown for one long gone.
int keep(const BattleRecord& battle);
const BattleRecord* kept(int number);

// Foes that are fought several times keep their wounds: what a result leaves of a side, in percent from place
// to place, is what a row holds as `life`. Whoever has fallen stays away; without a `life` nobody is hurt.
std::string lifeLeft(const BattleResult& result, int side = 1);
bool anyoneLeft(const std::string& life);

// Three while everyone of the own side stands, one less for each who has fallen, but never none.
int stars(const BattleResult& result);

// What a victory brings, and whom: as they were before, for those who show how they grow.
struct Spoils {
  int exp = 0, servantExp = 0, gold = 0;
  std::vector<Reward> items;
  Record player{};
  std::vector<Record> servants{};
};
// Hands the player what a row promises (`exp`, `servant_exp`, `gold`) and these items.
Spoils earn(const BattleResult& result, const Record& row, std::vector<Reward> items);

}  // namespace Battles
