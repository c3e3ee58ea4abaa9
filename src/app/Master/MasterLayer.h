#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// One of the masters: affinities, skill, curses and outfit.
class MasterLayer : public ScreenLayer {
 public:
  explicit MasterLayer(const std::string& master = "5003");

 private:
  void show(int master);
  void step(int by);
  void raiseStar();

  Record absent_;  // stands for a master that the player does not have
  Record* master_;
};
