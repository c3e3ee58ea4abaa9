#pragma once

#include "app/ScreenLayer.h"

// Who has done how much damage to the invasion's boss.
class DamageRankLayer : public ScreenLayer {
 public:
  DamageRankLayer();
};
