#pragma once

#include "app/shared/ScreenLayer.h"

// The holy souls, one at a time, and what they bring the whole team. One that the player lacks can be
// summoned.
class AssistantLayer : public ScreenLayer {
 public:
  AssistantLayer();

 private:
  void choose(int id);
  void showChosen();
  void showSouls();
  void showBonuses();
  void showLineups();
  void view();
  static void tellBonuses();

  int chosen_;
  int shown_ = 0;  // whose figure stands there
};
