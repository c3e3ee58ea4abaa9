#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// One of the masters: affinities, skill, curses and outfit. Without a word it is the one of the team.
class MasterLayer : public ScreenLayer {
 public:
  explicit MasterLayer(const std::string& master = "");

 private:
  void show(int master);
  void refresh();
  void step(int by);

  int master_ = 0, curse_ = 0, dress_ = 1;  // chosen
};
