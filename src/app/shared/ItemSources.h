#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The window that tells where an item comes from, and leads there.
class ItemSources : public ScreenLayer {
 public:
  // The item's id; without one a sample shows.
  explicit ItemSources(const std::string& about = "20013");
};
