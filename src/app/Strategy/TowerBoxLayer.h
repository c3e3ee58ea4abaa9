#pragma once

#include "app/shared/ScreenLayer.h"

// Ends the day's trial of the tower with one of three boxes.
class TowerBoxLayer : public ScreenLayer {
 public:
  TowerBoxLayer();

 private:
  void pick(const Record& box);
};
