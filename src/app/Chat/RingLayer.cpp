/*
 * Runs the ring, where players fight for a stake: it lists others' challenges or the player's past
 * fights, posts a challenge, and starts battles. posting_ and past_ hold what the player is
 * looking at, Ring holds the challenges and fights, and show() draws from both. A battle taken up
 * here is settled with Ring once its result is known.
 */
#include "app/Chat/RingLayer.h"

#include <algorithm>

#include "app/Fight/battle.h"
#include "app/shared/Conversation.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/growList.h"
#include "game/Chats.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/Ring.h"

namespace {

constexpr float rowStep = 78;

std::string text(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("chat", name, values);
}

}  // namespace

RingLayer::RingLayer() : ScreenLayer("ChatUIall/ChatUIView_arena") {
  fill(*uimap.root, "Text_tip_02_N", text("ringTip"));
  KQutil::createMap(uimap.at("Node_1")).at("Button_fight").onTap([this] {
    posting_ = true;
    show();
  });
  uimap.at("Button_fightRecord").onTap([this] {
    // Stops only the way into an empty record list; the way back to the challenges stays open.
    if (!past_ && Ring::fights().empty()) return MoveMessage::show(text("noRecords"));
    past_ = !past_;
    show();
  });
  uimap.at("Button_minus").onTap([this] { changeStake(-Ring::stakeStep); });
  uimap.at("Button_plus").onTap([this] { changeStake(Ring::stakeStep); });
  // If Ring does not take the challenge, the words stay in the field and posting_ stays true, so
  // the player can try again.
  uimap.at("Button_publicFight").onTap([this] {
    auto& shout = uimap.at<TextInput>("TextField_speak_01_N");
    Ring::post(stake_, shout.text());
    if (Ring::posted()) shout.setText("");
    posting_ = !Ring::posted();
  });
  uimap.at("Button_send").onTap([this] {
    auto& shout = uimap.at<TextInput>("TextField_speak_02_N");
    // The text is cleared only once it has been said, so a refused line is not lost.
    if (Chats::say("world", shout.text())) shout.setText("");
  });
  uimap.at("Button_cancel").onTap(Ring::cancel);
  // Adds nothing, but brings the starting stake within its limits and writes it on the screen.
  changeStake(0);
  follow([this] { show(); });
}

void RingLayer::show() {
  // Exactly one of the three nodes is visible. A posted challenge wins over posting_: Node_3
  // waits, Node_2 sets up, Node_1 offers to start.
  const bool waiting = Ring::posted() > 0;
  uimap.at("Node_1").setVisible(!waiting && !posting_);
  uimap.at("Node_2").setVisible(!waiting && posting_);
  uimap.at("Node_3").setVisible(waiting);
  fill(*uimap.root, "Text_fightRecord_N", text(past_ ? "list" : "records"));
  std::vector<const Record*> shown;
  // Players kept off in the chat disappear from the challenges, but past fights against them
  // remain listed.
  for (const Record& stake : past_ ? Ring::fights() : Ring::challenges())
    if (past_ || !Chats::isKeptOff(stake.text("player"))) shown.push_back(&stake);
  growList(uimap.at<ScrollView>("ScrollView_list"), "ChatUIall/ChatUIView_arena_item", shown.size(), rowStep,
           [&](Node& row, size_t i) { fillRow(row, *shown[i]); });
}

void RingLayer::fillRow(Node& row, const Record& stake) {
  const Record* player = findPlayer(stake.text("player"));
  if (!player) return;
  fill(row, "Image_headIcon", headPicture(player->whole("icon_id"), "touxiangRound"));
  row.at("Image_vipHeadFrame").setVisible(wearsVipFrame(*player));
  writeName(row, "Text_name", player->text("name"));
  // The mere presence of "won" counts, not its value.
  const char* sign = stake.has("won") ? "+" : "-";
  fill(row, "Text_consume",
       past_ ? text("fought", {sign, stake.text("stake")}) : text("stake", {stake.text("stake")}));
  write(row, "Text_content", past_ ? text(stake.has("won") ? "won" : "lost") : stake.text("text"));
  fill(row, "Text_fight_N", text(past_ ? "replay" : "fight"));
  // The record is copied into the handler, so the tap does not depend on the list drawn here.
  // past_ is read at the tap and decides between a new fight and a replay; a battle no longer kept
  // does nothing.
  row.at("Button_fight").onTap([this, stake] {
    if (!past_) return takeUp(stake);
    if (const BattleRecord* battle = Battles::kept(stake.whole("battle"))) replay(*battle);
  });
}

void RingLayer::takeUp(const Record& challenge) {
  const Record* player = findPlayer(challenge.text("player"));
  // The opponent is looked up first, so that no challenge is taken up against somebody who cannot
  // be found.
  if (!player || !Ring::takeUp(challenge.whole("id"))) return;
  beginBattle(Battles::againstPlayer(*player),
              [id = challenge.text("player"), stake = challenge.whole("stake")](const BattleResult& result) {
                // Settles won and lost fights alike, before the result decides whether a defeat
                // screen follows. ID and stake are copies, since the challenge may be gone by
                // then.
                Ring::settle(id, stake, result);
                return result.won ? nullptr : defeat(result);
              });
}

void RingLayer::changeStake(int by) {
  // One step is also the smallest stake: at that point the minus button changes nothing.
  stake_ = std::clamp(stake_ + by, Ring::stakeStep, Ring::mostStake);
  fill(*uimap.root, "Text_goidCoin_N", std::to_string(stake_));
}
