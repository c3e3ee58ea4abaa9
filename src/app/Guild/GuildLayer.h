#pragma once

#include "app/ScreenLayer.h"

// The guild's hub.
class GuildLayer : public ScreenLayer {
 public:
  GuildLayer();

 private:
  void updateContent();
};
