#pragma once

#include <functional>

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// Chooses one of the guild's skills to be cast in a war.
class GuildSkillLayer : public ScreenLayer {
 public:
  explicit GuildSkillLayer(std::function<void(const Record& skill)> cast = {});

 private:
  void choose(const Record& skill);
  void showCooling();

  const Record* chosen_;
};
