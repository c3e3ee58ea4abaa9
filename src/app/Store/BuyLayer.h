#pragma once

#include "app/shared/ScreenLayer.h"

// Buys one kind of goods a number of times.
class BuyLayer : public ScreenLayer {
 public:
  BuyLayer(int store, const Record& goods);

 private:
  void change(int by);

  const int store_;
  const Record& goods_;
  int times_ = 1;
};
