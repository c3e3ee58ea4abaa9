#pragma once

#include "app/ScreenLayer.h"

// The guild's hub.
class GuildLayer : public ScreenLayer {
 public:
  GuildLayer();

  void onEnter() override;
  void onExit() override;

 private:
  void updateContent();
};
