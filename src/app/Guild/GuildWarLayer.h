#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// The map of the guild war, from which the player's three teams are sent out.
class GuildWarLayer : public ScreenLayer {
 public:
  GuildWarLayer();

  void back() override;

 private:
  void tapStronghold(int place);
  void aim(const Record* skill);
  void showNews();
  void showTime();
  void updateContent();
  void showStrongholds();
  void showTeams();

  int team_ = 1;                   // the chosen one
  const Record* skill_ = nullptr;  // that waits for its target
};
