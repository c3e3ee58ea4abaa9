#pragma once

#include "app/shared/ScreenLayer.h"

// The attackers that stages have drawn out, and those that others have published. Each fight costs a magic
// diamond.
class AssaultLayer : public ScreenLayer {
 public:
  AssaultLayer();

 private:
  void showTab(bool published);
  void showCards();
  void fillCard(Node& card, const Record& attacker);
  void showDiamonds();
  void tick();
  void buyDiamond();
  void attack(int attacker, bool crush);

  bool published_ = false;  // the tab
};
