#pragma once

#include <functional>
#include <string>

#include "app/shared/ScreenLayer.h"

// Asks how many of an item to sell or to use, from one to all that the player owns.
class AmountLayer : public ScreenLayer {
 public:
  AmountLayer(const std::string& layout, int item, std::function<void(int amount)> confirm);

 private:
  void change(int by);

  std::function<void(int)> confirm_;
  int item_, owned_, amount_ = 1;
};
