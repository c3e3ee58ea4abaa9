#pragma once

#include "app/ScreenLayer.h"

// The mystery boxes, opened with what the ruins yield.
class RemainsBoxLayer : public ScreenLayer {
 public:
  RemainsBoxLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Remains_openBox") {}
};
