#pragma once

#include "app/Church/StrengthenPage.h"
#include "app/ScreenLayer.h"

// The church hall with its pages; its services have windows of their own.
class ChurchLayer : public ScreenLayer {
 public:
  ChurchLayer();

 private:
  StrengthenPage strengthening_;
};
