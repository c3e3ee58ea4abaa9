#pragma once

#include "app/shared/ScreenLayer.h"

// The player's holy souls, one at a time, and what they bring the whole team.
class AssistantLayer : public ScreenLayer {
 public:
  AssistantLayer();

 private:
  void choose(int id);
  void showBonuses();
  void showLineups();
  void deploy();
  void tellBonuses() const;

  int chosen_ = 0;
};
