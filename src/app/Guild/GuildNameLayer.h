#pragma once

#include "app/shared/ScreenLayer.h"

// Changes the guild's name for diamonds, and its flag.
class GuildNameLayer : public ScreenLayer {
 public:
  GuildNameLayer();

 private:
  void rename();
};
