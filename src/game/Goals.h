#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// What the pages of activities hand out: rows of the table "st_goal", which the player reaches or pays for.
namespace Goals {

std::vector<const Record*> ofPage(const std::string& page);

int left(const Record& goal);    // how often it can still be claimed
int needed(const Record& goal);  // a level, a grade or diamonds recharged
int reached(const Record& goal);
int daysUntil(const Record& goal);  // its day; negative once that has passed
bool ready(const Record& goal);     // whether it can be claimed, apart from a price

void claim(const Record& goal);  // tells the player what is missing

void sendUnclaimed();  // what was recharged for before the goals began anew

}  // namespace Goals
