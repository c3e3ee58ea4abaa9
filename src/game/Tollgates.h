#pragma once

#include <vector>

#include "game/ConfigData.h"
#include "game/Rewards.h"

// The stages of the chapters and how far the player has come in them. Chapters are rows of the table
// "st_chapter", counted from 0. What a stage is follows from its place.
namespace Tollgates {

constexpr int mostStars = 3;  // of a stage

const Record& chapter(int chapter);
int chapters();
// All stages by their ids, with the values of a battle: "foes" and their "level",
// "boss", "exp", "gold", "drops" ... It "opens" at a level of the player's.
const ConfigData::Table& stages();
const Record& stage(int id);
std::vector<const Record*> ofChapter(int chapter);  // by their numbers, hidden ones last

bool isHidden(const Record& stage);
int stars(const Record& stage);  // of the best victory; 0 before the first
int starsOf(int chapter);

// Why the player cannot fight there yet; empty when it is open.
std::string closed(const Record& stage);
bool isOpen(int chapter);
int newestChapter();

// How often a hidden stage can still be fought today.
int triesLeft(const Record& stage);
constexpr int triesPrice = 60;  // diamonds, for all of today's tries again
void buyTries(const Record& stage);
void resetTries(const Record& stage);

// The story to be told before the first fight there; empty when there is none or it has been told.
std::string story(const Record& stage);

// Whether the player can fight so many times; otherwise tells what is missing.
bool canFight(const Record& stage, int times = 1);
// Marks won fights, takes their stamina and answers what drops. Each may draw out an attacker.
std::vector<Reward> win(const Record& stage, int stars, int times = 1);

// Settles fights without fighting, as often as stamina and tries allow.
struct Swept {
  int times = 0;
  std::vector<Reward> drops;
};
Swept sweep(const Record& stage, int times);

bool chestOpened(int chapter);
void openChest(int chapter);  // hands out its rewards

}  // namespace Tollgates
