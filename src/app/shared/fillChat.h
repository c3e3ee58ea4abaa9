#pragma once

#include <string>
#include <vector>

#include "engine/nodes/ScrollView.h"

struct ChatLine {
  std::string name, text;
  int head = 5001;          // number of the sender's picture
  bool vip = false;         // wears the VIP's frame
  bool own = false;         // by the player
  std::string player = "";  // otherwise the ID of who said it
};

// Shows a conversation, the oldest line at the top, and scrolls to its end.
void fillChat(ScrollView& view, const std::vector<ChatLine>& lines);
