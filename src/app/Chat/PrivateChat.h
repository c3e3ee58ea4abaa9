#pragma once

#include <string>

#include "app/shared/Conversation.h"
#include "engine/Layout.h"

// The page of the chat on which the player talks to others one by one, and keeps some off.
class PrivateChat {
 public:
  explicit PrivateChat(Node& page);

  void show();

 private:
  void add(const std::string& player_id);
  void talkTo(const std::string& player_id);
  void fillRow(Node& row, const std::string& player_id, const char* button, bool keepOff);

  Layout map_;
  Layout talk_;  // the part with one conversation
  Conversation conversation_;
  std::string partner_;  // the ID of whom the player talks to
};
