#pragma once

#include "app/shared/ScreenLayer.h"

// The rewards for what the guild's members contribute together in a day.
class GuildRewardsLayer : public ScreenLayer {
 public:
  GuildRewardsLayer();

 private:
  void updateContent();
};
