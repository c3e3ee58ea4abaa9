#pragma once

#include "app/shared/ScreenLayer.h"

// The offer of the week, with the time left for it.
class PromotionLayer : public ScreenLayer {
 public:
  PromotionLayer();
};
