#pragma once

#include "app/ScreenLayer.h"

// The finalists, on whom the player can set diamonds.
class KingWarBetLayer : public ScreenLayer {
 public:
  KingWarBetLayer();
};
