#pragma once

#include "app/shared/ScreenLayer.h"

// The finalists, on whom the player can set diamonds.
class KingWarBetLayer : public ScreenLayer {
 public:
  KingWarBetLayer();
};
