#pragma once

#include "app/shared/ScreenLayer.h"

// The player's matches of this week.
class KingWarResultsLayer : public ScreenLayer {
 public:
  KingWarResultsLayer();
};

// Who has won the king war before.
class KingWarChampionsLayer : public ScreenLayer {
 public:
  KingWarChampionsLayer();
};
