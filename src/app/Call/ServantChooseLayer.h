#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// Whom the limited summons calls: one of those whom this week offers.
class ServantChooseLayer : public ScreenLayer {
 public:
  ServantChooseLayer();

 private:
  void show();

  int servant_;
};
