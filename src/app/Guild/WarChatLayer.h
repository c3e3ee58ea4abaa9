#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The chat of a guild war: all on the battlefield, or the own guild.
class WarChatLayer : public ScreenLayer {
 public:
  WarChatLayer();

 private:
  void show(const std::string& channel);
};
