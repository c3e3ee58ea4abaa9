#pragma once

#include "app/shared/ScreenLayer.h"

// Shows one of a match's three fights again.
class KingWarVideoLayer : public ScreenLayer {
 public:
  KingWarVideoLayer();

 private:
  void choose(int fight);

  int fight_ = 0;
};
