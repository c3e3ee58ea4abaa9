#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// The invasion: its bosses on one tab; the team, and the dice for the loot, on the other.
class InvadeLayer : public ScreenLayer {
 public:
  InvadeLayer();

 private:
  void showBosses();
  void choose(int boss);
  void showTeam();
  void showLoot();
  void turnPage(int by);
  void roll();

  int boss_ = 0;       // chosen
  int page_ = 0;       // 0 for the tip, then one for each boss that has fallen
  size_t fallen_ = 0;  // when the pages were last shown
};
