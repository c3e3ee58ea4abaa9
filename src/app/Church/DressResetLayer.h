#pragma once

#include "app/shared/ScreenLayer.h"

// Takes a master's outfit and curses back and returns part of what they took.
class DressResetLayer : public ScreenLayer {
 public:
  DressResetLayer();

 private:
  void show();
  void showDresses(const Record& master);
  void reset();

  int chosen_ = 0;  // 0 while the player has no master
};
