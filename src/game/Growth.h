#pragma once

#include "game/Record.h"

// A level and the experience gathered on it.
struct Growth {
  int level = 1;
  double exp = 0;
  double needed = 0;  // for the next level; on the last one no more gathers

  float percent() const { return exp < needed ? static_cast<float>(100 * exp / needed) : 100; }
};

// Where the player or a servant comes with that much more experience.
Growth growthOf(const Record& who, double gained = 0);
bool onLastLevel(const Record& who);
// Lets them come there.
void train(Record& who, double gained);
