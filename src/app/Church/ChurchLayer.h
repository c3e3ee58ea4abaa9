#pragma once

#include "app/ScreenLayer.h"

// The church hall with its pages; its services have windows of their own.
class ChurchLayer : public ScreenLayer {
 public:
  ChurchLayer();
};
