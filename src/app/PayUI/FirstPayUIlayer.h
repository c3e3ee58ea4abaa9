#pragma once

#include "app/shared/ScreenLayer.h"

// The gift for a player's first recharge: leads to the offers, or hands the gift out once one is bought.
class FirstPayUIlayer : public ScreenLayer {
 public:
  FirstPayUIlayer();
};
