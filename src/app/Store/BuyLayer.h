#pragma once

#include "app/shared/ScreenLayer.h"

// Buys one kind of goods a number of times.
class BuyLayer : public ScreenLayer {
 public:
  // A row of the table "st_goods", the item that pays for it, how often it can still be bought, and what
  // follows.
  BuyLayer(const Record& goods, int currency, int left, std::function<void(int times)> bought);

 private:
  void change(int by);
  void buy();

  const Record& goods_;
  int currency_, left_, times_ = 1;
  std::function<void(int)> bought_;
};
