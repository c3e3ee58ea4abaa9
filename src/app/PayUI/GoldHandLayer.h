#pragma once

#include "app/shared/ScreenLayer.h"

// Turns diamonds into gold, now and then into a multiple of it.
class GoldHandLayer : public ScreenLayer {
 public:
  GoldHandLayer();

 private:
  void show();
};
