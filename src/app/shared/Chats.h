#pragma once

#include <string>
#include <vector>

#include "app/shared/fillChat.h"

class TextInput;

// What is said in this session. A channel is "world", "guild", "war" or the ID of the player who is talked
// to.
namespace Chats {

std::vector<ChatLine> lines(const std::string& channel);
void say(const std::string& channel, const std::string& text);

// Shows a channel in the view and lets the button say there what has been typed; `may` can refuse.
void open(const std::string& channel, ScrollView& view, TextInput& input, Node& send,
          const std::function<bool()>& may = {});

}  // namespace Chats
