#pragma once

#include "app/shared/ScreenLayer.h"

// What the labyrinth's wandering merchant offers, three times a day.
class MerchantLayer : public ScreenLayer {
 public:
  MerchantLayer();
};
