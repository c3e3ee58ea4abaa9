#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Exchange.h"

// Exchanges the levels of two servants' runes or treasures.
class ExchangeLayer : public ScreenLayer {
 public:
  ExchangeLayer();

 private:
  void show();
  void showLevels(size_t side, const Record& servant);
  void pick(size_t side);

  Exchange::Of what_ = Exchange::Of::Runes;
  int servants_[2] = {};
  Node* levels_[2];  // above and below
};
