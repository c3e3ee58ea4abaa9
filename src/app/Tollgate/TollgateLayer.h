#pragma once

#include "app/shared/ScreenLayer.h"

// The chapters and the island of one of them, with a point for each stage.
class TollgateLayer : public ScreenLayer {
 public:
  TollgateLayer();

 private:
  void choose(int chapter);
  void show();
  void showIsland();

  int chapter_;
  int first_ = 0;  // chapter on the row of buttons
  NodePtr island_;
};
