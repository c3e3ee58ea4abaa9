#pragma once

#include "app/shared/ScreenLayer.h"

// The attackers that stages have drawn out, and those that others have published. Each fight costs a magic
// diamond.
class AssaultLayer : public ScreenLayer {
 public:
  AssaultLayer();

  void place() override;

 private:
  void showTab(bool published);
  void showCards();
  void placeCards();
  void tick();

  bool published_ = false;  // the tab
};
