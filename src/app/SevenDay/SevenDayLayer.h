#pragma once

#include "app/shared/ScreenLayer.h"

// The seven-day event of new players.
class SevenDayLayer : public ScreenLayer {
 public:
  SevenDayLayer();

 private:
  void show();
  void showLogin();
  void showRecharge();
  void showOffer();

  int day_;  // the chosen one
};
