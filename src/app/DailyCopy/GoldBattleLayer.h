#pragma once

#include "app/shared/ScreenLayer.h"

// The gold battlefield: what counts is the damage done there, over the whole day.
class GoldBattleLayer : public ScreenLayer {
 public:
  GoldBattleLayer();
};

// The gold that the day's damage brings, to be claimed step by step.
class GoldRewardLayer : public ScreenLayer {
 public:
  GoldRewardLayer();

 private:
  void show();
};
