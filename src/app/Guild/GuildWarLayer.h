#pragma once

#include "app/shared/ScreenLayer.h"

// The guild war: the player's three teams take strongholds for the guild.
class GuildWarLayer : public ScreenLayer {
 public:
  GuildWarLayer();

  static constexpr const char* foes = "银色黎明";  // the other guild

 private:
  void choose(int team);
  void send(int place);
  void showStronghold(int place);
  void updateContent();

  int team_ = 0;
};
