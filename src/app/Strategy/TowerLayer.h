#pragma once

#include "app/shared/ScreenLayer.h"

// The trial tower, climbed stage by stage, twelve to a floor. Taking the day's reward ends the trial.
class TowerLayer : public ScreenLayer {
 public:
  TowerLayer();

 private:
  void showFloor();
  void tapStage(int stage);
  void sweep();
};
