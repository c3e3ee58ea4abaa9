#pragma once

#include "app/shared/ScreenLayer.h"

// The seven-day event of new players: each day has a reward for coming, one for recharging and an offer at
// half price; goals of the player's level last all seven days.
class SevenDayLayer : public ScreenLayer {
 public:
  SevenDayLayer();

 private:
  void showDay(int day);
  void showLogin();
  void showRecharge();
  void showOffer();
  void claim(const Record& row);  // of the table "st_seven_day", for what its `price` asks

  int day_ = 1;  // the chosen one
};
