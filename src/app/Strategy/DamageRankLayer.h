#pragma once

#include "app/shared/ScreenLayer.h"

// Who has done how much damage to one of the invasion's bosses.
class DamageRankLayer : public ScreenLayer {
 public:
  explicit DamageRankLayer(const std::string& boss = "1");
};
