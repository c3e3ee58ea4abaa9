#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// The gold-stake ring: takes up others' challenges or posts one.
class RingLayer : public ScreenLayer {
 public:
  RingLayer();

 private:
  void showChallenges();
  void takeUp(const Record& challenge);
  void post();
  void changeStake(int by);
  void showPanel(const char* shown);
};
