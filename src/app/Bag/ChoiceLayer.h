#pragma once

#include "app/shared/ScreenLayer.h"

// Opens a box of which the player may take one thing.
class ChoiceLayer : public ScreenLayer {
 public:
  explicit ChoiceLayer(int box);

 private:
  void choose(int place);

  int place_ = 1;
};
