#pragma once

#include "app/Church/StrengthenPage.h"
#include "app/Church/showGifts.h"
#include "app/shared/ScreenLayer.h"

// The church hall with its pages; its services have windows of their own.
class ChurchLayer : public ScreenLayer {
 public:
  ChurchLayer();

 private:
  StrengthenPage strengthening_;
  ChosenGift gift_;
  int book_ = 1;  // the class whose handbook is open
};
