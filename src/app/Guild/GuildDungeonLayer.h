#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// The guild's dungeon, where its members fight the monsters of the day together.
class GuildDungeonLayer : public ScreenLayer {
 public:
  GuildDungeonLayer();

 private:
  static void fight(const Record& foe);
  void updateContent();
};
