#pragma once

#include <string>

#include "app/Chat/PrivateChat.h"
#include "app/shared/ScreenLayer.h"

// The chat: the world's and the guild's channels, and talks with single players.
class ChatLayer : public ScreenLayer {
 public:
  ChatLayer();

  void onExit() override;

 private:
  void choose(const std::string& channel);
  void show();
  void showWait();
  void showTransparency();
  void wireComments();

  PrivateChat private_;
  Conversation talk_;
  std::string channel_ = "world";
};
