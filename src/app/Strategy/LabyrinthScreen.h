#pragma once

#include "app/shared/ScreenLayer.h"

// The labyrinth's screens count what walking costs: endurance, diamonds and dice. On its own it is the choice
// among the labyrinths.
class LabyrinthScreen : public ScreenLayer {
 public:
  static constexpr int endurance = 39905, die = 30030;  // items

  explicit LabyrinthScreen(const std::string& path = "StrategyUIall/StrategyUIView_Labyrinth_select");
};
