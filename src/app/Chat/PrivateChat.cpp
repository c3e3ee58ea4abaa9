/*
 * Runs the private page: a list of partners, one open conversation and the list of players kept
 * off. partner_ names the open conversation, and CheckBox_blacklist switches between the two
 * views; show() reads both and rebuilds the page. The row buttons move a player between the lists
 * through Chats.
 */
#include "app/Chat/PrivateChat.h"

#include <algorithm>
#include <vector>

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "game/Chats.h"
#include "game/Players.h"
#include "game/words.h"

namespace {

constexpr float rowStep = 82, blockedStep = 61;

}  // namespace

// The order of the members in the class matters: talk_ is built from map_, and conversation_ from
// talk_.
PrivateChat::PrivateChat(Node& page)
    : map_(KQutil::createMap(page)),
      talk_(KQutil::createMap(map_.at("Node_chat"))),
      conversation_(talk_.at<ScrollView>("ScrollView_chatList"), talk_.at<TextInput>("TextField_input"),
                    talk_.at("Button_send")) {
  talk_.at<ScrollView>("ScrollView_chatList").setClips(true);
  map_.at("Button_add").onTap([this] { add(trimmed(map_.at<TextInput>("TextField_search").text())); });
  map_.at("CheckBox_blacklist").onTap([this] { show(); });
}

void PrivateChat::add(const std::string& player_id) {
  // If Chats does not accept the ID, the page and the current partner stay as they are.
  if (Chats::meet(player_id)) talkTo(player_id);
}

void PrivateChat::talkTo(const std::string& player_id) {
  partner_ = player_id;
  // Without this, show() would keep the conversation hidden behind the list of those kept off.
  map_.at<CheckBox>("CheckBox_blacklist").setSelected(false);
  show();
}

void PrivateChat::show() {
  const bool off = map_.at<CheckBox>("CheckBox_blacklist").selected();
  const std::vector<std::string>&partners = Chats::partners(), &keptOff = Chats::keptOff();
  // Keeps the partner while still listed. Otherwise the first with unread messages follows, then
  // the first partner, then nobody. So when the open partner is put on the other list, another
  // conversation takes the place.
  if (std::find(partners.begin(), partners.end(), partner_) == partners.end())
    partner_ = !Chats::unread().empty() ? Chats::unread().front() : partners.empty() ? "" : partners.front();
  map_.at("Node_blacklist").setVisible(off);
  map_.at("Node_chat").setVisible(!off && !partner_.empty());  // without a partner nobody could hear

  growList(map_.at<ScrollView>("ScrollView_chatList"), "ChatUIall/ChatUIView_privateChat_chat",
           partners.size(), rowStep, [&](Node& row, size_t i) {
             const std::string& id = partners[i];
             row.setName(id);
             fillRow(row, id, "Button_shutDownMoveOut", true);
             // While the blacklist is open, no partner is marked.
             KQutil::createMap(row).at("Image_select").setVisible(id == partner_ && !off);
             onPieceTap(row, [this, id] { talkTo(id); });
           });
  map_.at("ScrollView_blacklist").removeChildren();  // two fit side by side, however many there were
  growList(map_.at<ScrollView>("ScrollView_blacklist"), "ChatUIall/ChatUIView_privateChat_blackList",
           keptOff.size(), blockedStep,
           [&](Node& row, size_t i) { fillRow(row, keptOff[i], "Button_moveOut", false); });
  if (!off) conversation_.show(partner_);
}

// The button puts the player on the other list.
void PrivateChat::fillRow(Node& row, const std::string& player_id, const char* button, bool keepOff) {
  const Record* player = findPlayer(player_id);
  // A player who cannot be found leaves the row without data and its button without an action.
  if (!player) return;
  fill(row, "Image_headIcon", headPicture(player->whole("icon_id"), "touxiangRound"));
  row.at("Image_vipHeadFrame").setVisible(wearsVipFrame(*player));
  writeName(row, "Text_name_N", player->text("name"));
  // Not each row layout has this text, hence find() and the check instead of at().
  if (Node* word = row.find("Text_moveOut_N")) word->setPosition({72, -14});
  // Both values are copied, as the tap comes long after this call. True keeps the player off,
  // false lets them back.
  row.at(button).onTap([player_id, keepOff] { Chats::keepOff(player_id, keepOff); });
}
