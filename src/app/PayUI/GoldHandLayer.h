#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// Turns diamonds into gold, now and then into a multiple of it.
class GoldHandLayer : public ScreenLayer {
 public:
  GoldHandLayer();

 private:
  void use(int times);
  void show();

  std::vector<int> factors_;  // of the results, the latest first
};
