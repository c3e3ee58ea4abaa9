/*
 * Shows one channel at a time and sends what is typed to that channel. Sending does not redraw the
 * view; new lines appear with the next `show`.
 */
#include "app/shared/Conversation.h"

#include "app/shared/fillChat.h"
#include "game/Chats.h"
#include "game/Players.h"

Conversation::Conversation(ScrollView& view, TextInput& input, Node& send) : view_(view), input_(input) {
  // The handlers keep this object's address, so it must neither move nor end while the nodes can
  // call them.
  send.onTap([this] { speak(); });
  input.onReturn([this] { speak(); });
}

void Conversation::speak() {
  // Text that `say` turns down stays in the input.
  if (Chats::say(channel_, input_.text())) input_.setText("");
}

void Conversation::show(const std::string& channel) {
  channel_ = channel;
  Chats::read(channel);
  std::vector<ChatLine> lines;
  // Channel, names and texts together tell whether the view is current. Beginning with the channel
  // keeps two empty channels apart.
  std::string all = channel + '\n';
  const Record& self = knownPlayers().front();
  for (const Record& line : Chats::lines(channel)) {
    const Record* player = findPlayer(line.text("player"));
    const Record& speaker = player ? *player : self;
    lines.push_back({speaker.text("name"), line.text("text"), speaker.whole("icon_id"),
                     wearsVipFrame(speaker), !player, line.text("player")});
    all += lines.back().name + ' ' + lines.back().text + '\n';
  }
  if (all == shown_) return;
  shown_ = all;
  fillChat(view_, lines);
}

bool wearsVipFrame(const Record& player) {
  return player.whole("vip") > 0;
}
