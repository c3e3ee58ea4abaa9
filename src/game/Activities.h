#pragma once

#include <string>
#include <vector>

#include "game/Rewards.h"

// The activities of the table "st_activity". Events end with the day, the week or the month and begin anew.
namespace Activities {

// Those of a tab that still have something for the player.
std::vector<const Record*> ofTab(const std::string& tab);

int daysLeft(const Record& event);         // today being one of them
std::string datesOf(const Record& event);  // as "2026.03.02-2026.03.08"

bool closed(const Record& activity);   // between the meals
bool claimed(const Record& activity);  // of a meal, the one that is served now
void claim(const Record& activity);    // tells the player what is missing

bool shared();  // in this week
void share();

int featuredServant();       // who comes more often this week
int redPackets(int fights);  // that stages drop

void sendMails();  // for what the player has reached

}  // namespace Activities
