#pragma once

#include "app/shared/ScreenLayer.h"

// The melee: fights against other players for the season's score.
class MeleeLayer : public ScreenLayer {
 public:
  MeleeLayer();

 private:
  void showScore();
  void search();
  void fight(const Record& opponent);
};
