#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// The mystery boxes, opened one by one or all at once with the dust that the ruins yield.
class RemainsBoxLayer : public ScreenLayer {
 public:
  RemainsBoxLayer();

 private:
  void showBoxes();
  void open(const Record& box, int times);

  int open_ = 0, times_ = 1;  // the box whose contents show, and how many of it were opened
};
