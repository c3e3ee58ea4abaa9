#pragma once

#include <vector>

#include "game/Record.h"
#include "game/Rewards.h"

// The stages of the table "st_tollgate" and how far the player has come in them.
namespace Tollgates {

constexpr int mostStars = 3;  // of a stage

const Record& chapter(int chapter);  // of the table "st_chapter"
int chapters();
std::string islandPicture(int chapter);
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
void resetTries(const Record& stage);

// Whether the player can fight so many times; otherwise tells what is missing.
bool canFight(const Record& stage, int times = 1);
// Marks won fights, takes their stamina and answers what drops.
std::vector<Reward> win(const Record& stage, int stars, int times = 1);

bool chestOpened(int chapter);
void openChest(int chapter);  // hands out its rewards

}  // namespace Tollgates
