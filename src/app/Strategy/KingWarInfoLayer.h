#pragma once

#include "app/shared/ScreenLayer.h"

// The player's own part in the king war: results, teams, and the way in.
class KingWarInfoLayer : public ScreenLayer {
 public:
  KingWarInfoLayer();

 private:
  void show();
};
