#pragma once

#include <vector>

#include "app/shared/Rewards.h"
#include "app/shared/ScreenLayer.h"

// Hands the player what the stages of a tower floor bring, runs through them and tells of it. A tap or the
// back key goes straight to the end.
class SweepLayer : public ScreenLayer {
 public:
  SweepLayer(int floor, int firstStage, int lastStage, std::vector<Reward> rewards);

  void place() override;
  void back() override { finish(); }

 private:
  void finish();

  std::vector<Reward> rewards_;
  Panel* shield_;
};
