#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// One way to come by an item.
struct Source {
  std::string name, text;
  std::string closed;             // why it is not open to the player yet; empty when it is
  std::string window;             // where it leads
  int icon = 0;                   // the item whose picture stands for it
  const Record* stage = nullptr;  // or the stage
};

// All ways to an item, those that are open first.
std::vector<Source> sourcesOf(int item);
