#pragma once

#include "app/shared/ScreenLayer.h"

// The bosses of the day in their difficulties. The damage counts, whoever wins.
class BossLayer : public ScreenLayer {
 public:
  BossLayer();

 private:
  void choose(int boss);
  void show();

  int boss_ = 1;  // of the table "st_boss"
};
