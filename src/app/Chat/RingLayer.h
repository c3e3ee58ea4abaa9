#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// The gold-stake ring: takes up others' challenges or posts one.
class RingLayer : public ScreenLayer {
 public:
  RingLayer();

 private:
  void show();
  void fillRow(Node& row, const Record& stake);
  void takeUp(const Record& challenge);
  void changeStake(int by);

  int stake_ = 10000;
  bool posting_ = false;  // the player sets up a challenge
  bool past_ = false;     // the player's fights take the challenges' place
};
