#pragma once

#include "app/shared/ScreenLayer.h"

// The dialog over a battle that rests, with the switches for sound and music.
class PauseLayer : public ScreenLayer {
 public:
  PauseLayer();
};
