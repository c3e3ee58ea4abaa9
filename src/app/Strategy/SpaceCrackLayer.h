#pragma once

#include "app/shared/ScreenLayer.h"

// The rune circle of the space crack: ten stages, won one after the other. Won ones can be swept once.
class SpaceCrackLayer : public ScreenLayer {
 public:
  SpaceCrackLayer();

 private:
  void showCircle();
  void openStage(int stage);
  void fight(int stage);
};
