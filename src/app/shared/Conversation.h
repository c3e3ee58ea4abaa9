#pragma once

#include <string>

#include "engine/nodes/ScrollView.h"
#include "engine/nodes/TextInput.h"
#include "game/Record.h"

// The part of a window that shows a channel of "game/Chats" and lets the player speak there.
class Conversation {
 public:
  Conversation(ScrollView& view, TextInput& input, Node& send);

  // Turns to a channel, or brings the same one up to date; a new line scrolls to the end.
  void show(const std::string& channel);

 private:
  void speak();

  ScrollView& view_;
  TextInput& input_;
  std::string channel_, shown_;  // what the view holds
};

// Whether a player's head wears the VIPs' frame.
bool wearsVipFrame(const Record& player);
