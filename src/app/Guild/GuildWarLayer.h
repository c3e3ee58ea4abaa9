#pragma once

#include "app/ScreenLayer.h"

// The guild war: the player's three teams take strongholds for the guild.
class GuildWarLayer : public ScreenLayer {
 public:
  GuildWarLayer();

 private:
  void choose(int team);
  void send(int place);
  void showStronghold(int place);
  void updateContent();

  int team_ = 0;
};
