#pragma once

#include "app/shared/ScreenLayer.h"

// The invasion: who signs up can challenge the boss and throws a die for its loot.
class InvadeLayer : public ScreenLayer {
 public:
  InvadeLayer();

 private:
  void showTeam();
  void signUp();
  void roll(bool again);
  void settleRoll(int points);
  void challenge();
};
