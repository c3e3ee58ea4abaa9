#pragma once

#include "app/shared/ScreenLayer.h"

// The labyrinth's screens count what walking costs, and sell more of it: endurance, diamonds and dice.
class LabyrinthScreen : public ScreenLayer {
 public:
  explicit LabyrinthScreen(const std::string& path);
};

// The choice among the labyrinths.
class LabyrinthChoice : public LabyrinthScreen {
 public:
  LabyrinthChoice();

 private:
  void show();
};
