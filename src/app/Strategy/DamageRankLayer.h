#pragma once

#include "app/shared/ScreenLayer.h"

// Who has done how much damage to the invasion's boss.
class DamageRankLayer : public ScreenLayer {
 public:
  DamageRankLayer();
};
