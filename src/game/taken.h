#pragma once

#include <string>

// How often the player has taken what a row of that table hands out, since it last renewed. The row's
// "renews" says when, as "day" or "week"; without it, it never does.
int taken(const std::string& table, int row);
int takenIn(const std::string& table, int row, int period);  // as Calendar::doneIn
void take(const std::string& table, int row, int times = 1);
