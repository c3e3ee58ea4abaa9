#pragma once

#include "app/Church/StrengthenPage.h"
#include "app/shared/ScreenLayer.h"

// The church hall with its pages; its services have windows of their own.
class ChurchLayer : public ScreenLayer {
 public:
  ChurchLayer();

 private:
  StrengthenPage strengthening_;
  int gifts_ = 1, book_ = 1;  // the classes that are chosen there
};
