#pragma once

#include <string>

#include "engine/Layout.h"
#include "game/Record.h"

// The page of the chat on which the player talks to others one by one, and keeps some off.
class PrivateChat {
 public:
  explicit PrivateChat(Node& page);

 private:
  void add(const std::string& player_id);
  void block(const std::string& player_id, bool blocked);
  void showPlayers();
  void fillRow(Node& row, const Record* player, bool blocked);
  void talkTo(const std::string& player_id);

  Layout map_;
  Layout talk_;          // the part with one conversation
  std::string partner_;  // the ID of whom the player talks to
};
