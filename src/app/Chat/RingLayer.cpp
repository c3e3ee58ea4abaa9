#include "app/Chat/RingLayer.h"

#include <algorithm>
#include <set>

#include "app/Fight/duel.h"
#include "app/KQutil.h"
#include "app/shared/Chats.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/TextInput.h"
#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/words.h"

namespace {

constexpr float rowStep = 78;
constexpr int battle = 1;  // of the table "st_fight"
constexpr int stakeStep = 5000, mostStake = 100000;

// Of this session.
std::set<int> taken;  // ids of challenges
int stake = 10000;
bool posted = false;

void tell(const char* text, std::initializer_list<std::string> values = {}) {
  MoveMessage::show(Language::text("chat", text, values));
}

}  // namespace

RingLayer::RingLayer() : ScreenLayer("ChatUIall/ChatUIView_arena") {
  fill(*uimap.root, "Text_tip_02_N", Language::text("chat", "ringTip"));
  KQutil::createMap(uimap.at("Node_1")).at("Button_fight").onTap([this] { showPanel("Node_2"); });
  uimap.at("Button_minus").onTap([this] { changeStake(-stakeStep); });
  uimap.at("Button_plus").onTap([this] { changeStake(stakeStep); });
  uimap.at("Button_publicFight").onTap([this] { post(); });
  uimap.at("Button_send").onTap([this] {
    auto& input = uimap.at<TextInput>("TextField_speak_02_N");
    if (input.text().empty()) return tell("empty");
    Chats::say("world", input.text());
    input.setText("");
  });
  uimap.at("Button_cancel").onTap([this] {
    posted = false;
    RoleData::get().change("gold", stake);
    tell("returned");
    showPanel("Node_1");
  });
  changeStake(0);
  showChallenges();
  showPanel(posted ? "Node_3" : "Node_1");
}

void RingLayer::showChallenges() {
  std::vector<const Record*> open;
  for (const auto& [id, challenge] : ConfigData::table("ring")) {
    if (!taken.contains(id)) open.push_back(&challenge);
  }
  growList(uimap.at<ScrollView>("ScrollView_list"), "ChatUIall/ChatUIView_arena_item", open.size(), rowStep,
           [&](Node& row, size_t i) {
             const Record& challenge = *open[i];
             const Record* player = findPlayer(challenge.text("player"));
             if (!player) return;
             fill(row, "Image_headIcon", headPicture(player->whole("icon_id"), "touxiangRound"));
             fill(row, "Image_vipHeadFrame", "-");
             writeName(row, "Text_name", player->text("name"));
             fill(row, "Text_consume", Language::text("chat", "stake", {challenge.text("stake")}));
             write(row, "Text_content", challenge.text("text"));
             KQutil::createMap(row).at("Button_fight").onTap([this, &challenge] { takeUp(challenge); });
           });
}

// The winner takes both stakes.
void RingLayer::takeUp(const Record& challenge) {
  int gold = challenge.whole("stake");
  if (!pay({{Items::gold, gold}})) return;
  taken.insert(challenge.whole("id"));
  showChallenges();
  const Record* player = findPlayer(challenge.text("player"));
  duel(battle, player ? player->whole("lineup") : 0,
       [gold](FIGHTRESULT result, const BattleLogic&) -> std::shared_ptr<UILayer> {
         if (result == FIGHTRESULT::WIN) {
           giveRewards({{1, 2 * gold}});
           return nullptr;
         }
         auto window = makeWindow("FightResultUI/FightResultUIView_fail");
         if (Node* again = window->uimap["Button_again"]) again->setVisible(false);  // the stake is lost
         return window;
       });
}

void RingLayer::post() {
  if (!pay({{Items::gold, stake}})) return;
  posted = true;
  const std::string shout = trimmed(uimap.at<TextInput>("TextField_speak_01_N").text());
  if (!shout.empty()) Chats::say("world", shout);
  tell("posted");
  showPanel("Node_3");
}

void RingLayer::changeStake(int by) {
  stake = std::clamp(stake + by, stakeStep, mostStake);
  fill(*uimap.root, "Text_goidCoin_N", std::to_string(stake));
}

void RingLayer::showPanel(const char* shown) {
  for (const char* panel : {"Node_1", "Node_2", "Node_3"})
    uimap.at(panel).setVisible(panel == std::string(shown));
}
