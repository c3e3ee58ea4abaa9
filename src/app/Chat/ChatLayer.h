#pragma once

#include <string>

#include "app/Chat/PrivateChat.h"
#include "app/shared/ScreenLayer.h"

// The chat: the world's and the guild's channels, and talks with single players.
class ChatLayer : public ScreenLayer {
 public:
  ChatLayer();

 private:
  void show(const std::string& channel);
  void showWait();

  PrivateChat private_;
  std::string channel_;
};
