#include "app/Chat/PrivateChat.h"

#include <algorithm>
#include <vector>

#include "app/KQutil.h"
#include "app/shared/Chats.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/TextInput.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/RoleData.h"

namespace {

constexpr float rowStep = 82, blockedStep = 61;

// IDs, in this session.
std::vector<std::string> partners = {"10086003", "10086005"}, blocked = {"10086010"};

}  // namespace

PrivateChat::PrivateChat(Node& page)
    : map_(KQutil::createMap(page)), talk_(KQutil::createMap(map_.at("Node_chat"))) {
  map_.at("Button_add").onTap([this] { add(map_.at<TextInput>("TextField_search").text()); });
  map_.at("CheckBox_blacklist").onTap([this] {
    bool open = map_.at<CheckBox>("CheckBox_blacklist").selected();
    map_.at("Node_blacklist").setVisible(open);
    map_.at("Node_chat").setVisible(!open);
  });
  map_.at("Node_blacklist").setVisible(false);
  auto& input = talk_.at<TextInput>("TextField_input");
  input.set({"max", "60"});
  input.set({"limit", "on"});
  showPlayers();
}

void PrivateChat::add(const std::string& player_id) {
  const Record* player = findPlayer(player_id);
  const char* problem = !player                                                                 ? "nobody"
                        : player == &knownPlayers().front()                                     ? "self"
                        : std::find(blocked.begin(), blocked.end(), player_id) != blocked.end() ? "blocked"
                                                                                                : nullptr;
  if (problem) return MoveMessage::show(Language::text("chat", problem));
  if (std::find(partners.begin(), partners.end(), player_id) == partners.end())
    partners.insert(partners.begin(), player_id);
  partner_ = player_id;
  showPlayers();
}

void PrivateChat::block(const std::string& player_id, bool off) {
  std::erase(off ? partners : blocked, player_id);
  (off ? blocked : partners).push_back(player_id);
  showPlayers();
}

void PrivateChat::showPlayers() {
  growList(map_.at<ScrollView>("ScrollView_chatList"), "ChatUIall/ChatUIView_privateChat_chat",
           partners.size(), rowStep, [this](Node& row, size_t i) {
             const std::string id = partners[i];
             row.setName(id);
             fillRow(row, findPlayer(id), false);
             onPieceTap(row, [this, id] { talkTo(id); });
           });
  map_.at("ScrollView_blacklist").removeChildren();  // two fit side by side, however many there were
  growList(map_.at<ScrollView>("ScrollView_blacklist"), "ChatUIall/ChatUIView_privateChat_blackList",
           blocked.size(), blockedStep,
           [this](Node& row, size_t i) { fillRow(row, findPlayer(blocked[i]), true); });
  bool there = std::find(partners.begin(), partners.end(), partner_) != partners.end();
  talkTo(there ? partner_ : partners.empty() ? "" : partners.front());
}

void PrivateChat::fillRow(Node& row, const Record* player, bool off) {
  if (!player) return;
  Layout map = KQutil::createMap(row);
  fill(row, "Image_headIcon", headPicture(player->whole("icon_id"), "touxiangRound"));
  fill(row, "Image_vipHeadFrame", "-");
  writeName(row, "Text_name_N", player->text("name"));
  map.at(off ? "Button_moveOut" : "Button_shutDownMoveOut")
      .onTap([this, id = player->text("player_id"), off] { block(id, !off); });
}

void PrivateChat::talkTo(const std::string& player_id) {
  partner_ = player_id;
  for (const NodePtr& row : map_.at("ScrollView_chatList").children())
    KQutil::createMap(*row).at("Image_select").setVisible(row->name() == player_id);
  Chats::open(player_id, talk_.at<ScrollView>("ScrollView_chatList"), talk_.at<TextInput>("TextField_input"),
              talk_.at("Button_send"), [this] { return !partner_.empty(); });
}
