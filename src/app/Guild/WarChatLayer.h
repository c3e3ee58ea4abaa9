#pragma once

#include <string>

#include "app/shared/Conversation.h"
#include "app/shared/ScreenLayer.h"

// The chat of a guild war: all on the battlefield, or the own guild.
class WarChatLayer : public ScreenLayer {
 public:
  WarChatLayer();

 private:
  void show();

  Conversation talk_;
  std::string channel_ = "war";
};
