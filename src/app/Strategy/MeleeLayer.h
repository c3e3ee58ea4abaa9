#pragma once

#include "app/shared/ScreenLayer.h"

// The melee: fights against other players for the season's score.
class MeleeLayer : public ScreenLayer {
 public:
  MeleeLayer();

 private:
  void search();
};

// What the next evening pays for the score.
class MeleeRewardLayer : public ScreenLayer {
 public:
  MeleeRewardLayer();
};
