#pragma once

#include "app/shared/ScreenLayer.h"

// Runs through the tower's stages that are swept, hands over what they bring and tells of it. A tap or the
// back key goes straight to the end.
class SweepLayer : public ScreenLayer {
 public:
  SweepLayer();

  void place() override;
  void back() override { finish(); }

 private:
  void finish();

  bool finished_ = false;
  Panel* shield_;
};
