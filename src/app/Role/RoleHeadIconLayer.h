#pragma once

#include "app/shared/ScreenLayer.h"

// Lets the player choose a master whose portrait stands for the account.
class RoleHeadIconLayer : public ScreenLayer {
 public:
  RoleHeadIconLayer();

 private:
  void choose(int master);
  void confirm();

  int chosen_;  // a master
};
