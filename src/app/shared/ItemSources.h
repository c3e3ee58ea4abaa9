#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The window that tells at which stages an item can be won.
class ItemSources : public ScreenLayer {
 public:
  // The item's id; without one a sample shows.
  explicit ItemSources(const std::string& about = "20013");
};
