#pragma once

#include "app/shared/ScreenLayer.h"

// The guild's daily picnic.
class GuildMealLayer : public ScreenLayer {
 public:
  GuildMealLayer();

 private:
  void updateContent();
};
