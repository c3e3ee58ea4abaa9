/*
 * Declares a window that refills itself through one private method.
 */
#pragma once

#include "app/shared/ScreenLayer.h"

// The guild's hub.
class GuildLayer : public ScreenLayer {
 public:
  GuildLayer();

 private:
  void updateContent();
};
