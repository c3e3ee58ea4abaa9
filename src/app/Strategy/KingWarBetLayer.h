#pragma once

#include "app/shared/ScreenLayer.h"

// The players of the next round, on whom diamonds can be set.
class KingWarBetLayer : public ScreenLayer {
 public:
  KingWarBetLayer();

 private:
  void show();
};
