#pragma once

#include "app/shared/ScreenLayer.h"

// The hub of the special modes: a strip with a card for each of them.
class StrategyLayer : public ScreenLayer {
 public:
  StrategyLayer();
};
