#pragma once

#include "app/Fight/FightLayer.h"

// The battle of a stage; a victory marks the stage.
class TollgateFight : public FightLayer {
 public:
  explicit TollgateFight(const Record& stage, int seed = 0);

 private:
  bool mayRepeat() override;

  const Record& stage_;
};
