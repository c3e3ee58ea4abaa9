#pragma once

#include <string>

// What the player has done, counted for the tasks, goals and rankings that ask for it. A rule tells it where
// the deed succeeds: did("summon", 10).
namespace Deeds {

void did(const std::string& what, int times = 1);

int ever(const std::string& what);
int today(const std::string& what);
int thisWeek(const std::string& what);

}  // namespace Deeds
