#pragma once

#include "app/shared/ScreenLayer.h"

// Exchanges the levels of two servants' runes or treasures.
class ExchangeLayer : public ScreenLayer {
 public:
  ExchangeLayer();

 private:
  void show();
  void next(size_t side);
  void exchange();

  bool treasures_ = false;  // otherwise runes
  size_t servants_[2] = {0, 1};
};
