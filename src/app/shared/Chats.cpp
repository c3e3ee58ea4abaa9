/*
 * Joins the lines of the table "chat" with what the player has said, which is kept in memory only,
 * and binds a view, an input and a button to one channel.
 */
#include "app/shared/Chats.h"

#include "app/shared/MoveMessage.h"
#include "engine/nodes/TextInput.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Players.h"

namespace {

// Level 5 has the frame, level 4 does not.
constexpr int vipFrame = 5;  // the VIP level from which one wears it

struct Said {
  std::string channel, text;
};
std::vector<Said> said;  // by the player

ChatLine lineOf(const Record& player, const std::string& text, bool own) {
  return {player.text("name"), text, player.whole("icon_id"), player.whole("vip") >= vipFrame, own};
}

}  // namespace

std::vector<ChatLine> Chats::lines(const std::string& channel) {
  std::vector<ChatLine> lines;
  // The first known player stands for the one at the device, so the list must not be empty.
  const Record& self = knownPlayers().front();
  for (const auto& [id, line] : ConfigData::table("chat")) {
    if (line.text("channel") != channel) continue;
    const Record* player = findPlayer(line.text("player"));
    // A line whose speaker cannot be found is shown as the player's own.
    lines.push_back(lineOf(player ? *player : self, line.text("text"), !player));
  }
  for (const Said& own : said) {
    if (own.channel == channel) lines.push_back(lineOf(self, own.text, true));
  }
  return lines;
}

void Chats::say(const std::string& channel, const std::string& text) {
  said.push_back({channel, text});
}

void Chats::open(const std::string& channel, ScrollView& view, TextInput& input, Node& send,
                 const std::function<bool()>& may) {
  fillChat(view, lines(channel));
  // The view and the input are held by reference and must live as long as the handlers; the
  // channel and `may` are copied.
  auto speak = [&view, &input, channel, may] {
    if (input.text().find_first_not_of(' ') == std::string::npos)
      return MoveMessage::show(Language::text("chat", "empty"));
    // Asked only once there is something to say. A refusal leaves the typed text in place.
    if (may && !may()) return;
    say(channel, input.text());
    input.setText("");
    fillChat(view, lines(channel));
  };
  send.onTap(speak);
  input.onReturn(speak);
}
