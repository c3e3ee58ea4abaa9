#pragma once

#include "app/shared/ScreenLayer.h"

// The rune circle of the space crack: ten stages, won one after the other.
class SpaceCrackLayer : public ScreenLayer {
 public:
  SpaceCrackLayer();

 private:
  void show();

  int lit_ = 0;  // the rune that was lit last
};
