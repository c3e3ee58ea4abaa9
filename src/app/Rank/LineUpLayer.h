#pragma once

#include "app/shared/ScreenLayer.h"

// Somebody's master and servants.
class LineUpLayer : public ScreenLayer {
 public:
  // The player's ID; without one the strongest team shows.
  explicit LineUpLayer(const std::string& player = "");
};
