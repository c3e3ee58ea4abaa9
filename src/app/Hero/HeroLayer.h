#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// The player's servants and masters, and behind them those still to be summoned.
class HeroLayer : public ScreenLayer {
 public:
  HeroLayer();

 private:
  void show(bool masters);
  void refresh();
  void fillFrame(Node& frame, int id) const;

  NodePtr line_;  // before those still to be summoned
  bool masters_ = false;
  std::vector<int> shown_;  // ids
  size_t summoned_ = 0;     // how many of them, at the front
};
