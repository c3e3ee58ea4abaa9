#pragma once

#include <string>

#include "app/ScreenLayer.h"

// The window that tells at which stages an item can be won.
class ItemSources : public ScreenLayer {
 public:
  explicit ItemSources(const std::string& about = "20013");
};
