#pragma once

#include "app/shared/ScreenLayer.h"

// The mystery boxes, opened with the compasses that the ruins yield.
class RemainsBoxLayer : public ScreenLayer {
 public:
  RemainsBoxLayer();

 private:
  void showBoxes();
  void open(const Record& box);

  int open_ = 0;  // the box whose contents show
};
