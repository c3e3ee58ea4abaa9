#pragma once

#include "app/shared/ScreenLayer.h"

// Takes a master's outfit and curses back and returns part of what they took.
class DressResetLayer : public ScreenLayer {
 public:
  DressResetLayer();

 private:
  void choose(size_t master);
  void reset();

  size_t chosen_ = 0;  // of the player's masters
};
