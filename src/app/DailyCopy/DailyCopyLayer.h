#pragma once

#include "app/shared/ScreenLayer.h"

// The daily dungeons: the gold battlefield, and two classes' battlefields that change with the day.
class DailyCopyLayer : public ScreenLayer {
 public:
  DailyCopyLayer();

 private:
  void showDay(int day);
  void enter(int entry);

  int day_ = 1, today_ = 0;  // of the week
};
