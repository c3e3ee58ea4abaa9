#pragma once

#include <string>

#include "game/Calendar.h"

// What the player has done, counted for the tasks, goals and rankings that ask for it. A rule tells it where
// the deed succeeds: did("summon", 10).
namespace Deeds {

void did(const std::string& what, int times = 1);

int ever(const std::string& what);
int today(const std::string& what);
int thisWeek(const std::string& what);
// In a day or week of that number, as long as it is remembered.
int during(const std::string& what, Calendar::Renews renews, int period);

}  // namespace Deeds
