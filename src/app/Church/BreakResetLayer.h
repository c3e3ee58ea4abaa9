#pragma once

#include "app/shared/ScreenLayer.h"

class ScrollView;

// Takes a servant's breakthroughs back and returns what they took.
class BreakResetLayer : public ScreenLayer {
 public:
  BreakResetLayer();

 private:
  void show();
  void showChosen();
  void reset();

  ScrollView* list_;
  int chosen_ = 0;
};
