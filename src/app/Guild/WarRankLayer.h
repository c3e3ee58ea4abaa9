#pragma once

#include "app/shared/ScreenLayer.h"

// The war's ranking: who has scored most in the two guilds, and what the places bring.
class WarRankLayer : public ScreenLayer {
 public:
  WarRankLayer();

 private:
  void updateContent();
};
