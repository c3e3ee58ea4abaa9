#pragma once

#include "app/shared/ScreenLayer.h"
#include "fight/BattleResult.h"

// The trial tower, climbed stage by stage, twelve to a floor. Taking the day's reward ends the trial.
class TowerLayer : public ScreenLayer {
 public:
  TowerLayer();

  void place() override;

 private:
  void show();
  void showFloor(int floor, int now);
  void tapStage(int stage);
  bool stronger();  // as the switch says
  void sweep();

  std::vector<int> shown_;  // floor, stage, whether the trial is over and who fights there
};
