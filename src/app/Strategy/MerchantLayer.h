#pragma once

#include "app/shared/ScreenLayer.h"

// What the wandering merchant offers in a labyrinth.
class MerchantLayer : public ScreenLayer {
 public:
  explicit MerchantLayer(const std::string& labyrinth = "1");
};
