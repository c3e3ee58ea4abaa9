#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// Casts the guild's skills in a war.
class GuildSkillLayer : public ScreenLayer {
 public:
  GuildSkillLayer();

 private:
  void choose(const Record& skill);
  void showCooling();
  void use();

  const Record* chosen_;
};
