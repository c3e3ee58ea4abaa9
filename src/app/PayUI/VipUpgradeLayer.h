#pragma once

#include "app/shared/ScreenLayer.h"

// Tells of the VIP level that the player has reached.
class VipUpgradeLayer : public ScreenLayer {
 public:
  VipUpgradeLayer();
};
