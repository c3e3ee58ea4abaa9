#pragma once

#include <string>
#include <vector>

#include "fight/BattleRecords.h"
#include "game/Record.h"
#include "game/Rewards.h"
#include "game/Servants.h"

// The player's masters and what the tables say about them.
namespace Masters {

constexpr int firstServant = 6000;  // masters have lower ids
constexpr bool isMaster(int id) {
  return id < firstServant;
}
Record* find(int id);  // null for one that the player does not have
const Record& row(int id);
// The fragments that the next star takes, or the first one of a master that the player does not have; 0 once
// all are reached.
int fragmentsNeeded(int id);
void raiseStar(int id);

// How well a master gets on with a class: "E", "D", "C", "B", "A", "AP" or "S", and the percent that this
// adds to what its servants are by themselves. Stars add to it.
std::string affinity(int master, int career);
int bonus(const Record& master, int career);

// What it does in battle.
SkillPair skill(const Record& master);
SkillPair curse(const Record& master);
int curseInUse(const Record& master);
bool isOpen(const Record& master, int curse);
void useCurse(Record& master, int curse);

// A master's record holds the levels of the curses and of the outfit's pieces.
constexpr int curses = 5, dresses = 4;
std::string curseLevel(int curse);
std::string dressLevel(int dress);
bool dressed(const Record& master);         // in one piece at least, which its trait takes
std::string traitOf(const Record& master);  // in words
Servants::Attributes dressGain(int dress);  // of a level
// What the next level takes, and the player's level that an outfit's needs.
std::vector<Reward> cursePrice(int level);
std::vector<Reward> dressPrice(int dress, int level);
int levelForDress(int level);
bool strengthenCurse(Record& master, int curse);  // or says what is missing
void strengthenDress(Record& master, int dress);

constexpr int marksSold = 5, marksPrice = 10;  // for diamonds
void buyMarks();

// Sets them all back for diamonds; `returned` is what the player gets for it.
constexpr int resetPrice = 50;
void reset(Record& master);
std::vector<Reward> returned(const Record& master);

}  // namespace Masters
