#pragma once

#include "app/ScreenLayer.h"

// The guild's daily picnic.
class GuildMealLayer : public ScreenLayer {
 public:
  GuildMealLayer();

 private:
  void eat(int times);
};
