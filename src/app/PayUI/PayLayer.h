#pragma once

#include "app/shared/ScreenLayer.h"

// Recharge: the offers, and on the panel's other side what each VIP level grants.
class PayLayer : public ScreenLayer {
 public:
  PayLayer();

 private:
  void showProgress();
  void showOffers();
  void buy(const Record& offer);
  void showPrivileges(int level);

  Layout page_;  // of the VIP privileges
  int level_ = 0;
  int reached_ = -1;  // the player's own when the privileges were shown last
};
