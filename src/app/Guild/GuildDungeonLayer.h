#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The guild's dungeon: foes that the members fight together, and the rewards for their boss's level.
class GuildDungeonLayer : public ScreenLayer {
 public:
  GuildDungeonLayer();

 private:
  void fight(const std::string& foe, int leader, int gold);
  void updateContent();
};
