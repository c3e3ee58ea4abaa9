#pragma once

#include "app/shared/Rewards.h"
#include "app/shared/ScreenLayer.h"

// The lucky dial: a wheel of eight rewards that turns for diamonds, and the ranking of the lucky.
class DialLayer : public ScreenLayer {
 public:
  DialLayer();

 private:
  void turn(int times);
  void spin(int slot, const std::vector<Reward>& won);
  void showState();
  void showGains();

  bool spinning_ = false;
};
