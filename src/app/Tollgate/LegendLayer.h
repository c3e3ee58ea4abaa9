#pragma once

#include "app/shared/ScreenLayer.h"

// The legend dungeon: servants who can be fought a few times a day, for their fragments.
class LegendLayer : public ScreenLayer {
 public:
  LegendLayer();
};
