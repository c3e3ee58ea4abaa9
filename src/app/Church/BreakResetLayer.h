#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// Takes a servant's breakthroughs back and returns what they took.
class BreakResetLayer : public ScreenLayer {
 public:
  BreakResetLayer();

 private:
  void showList();
  void choose(size_t row);
  void reset();

  std::vector<NodePtr> rows_;
  std::vector<Record*> servants_;
  size_t chosen_ = 0;
};
