/*
 * Lists the player's melee fights, with a button on each row to watch the fight again and one to
 * tell the world chat of it. A row draws whether it was won and by whom it was begun from the
 * record's change in score and its attack entry.
 */
#include "app/Strategy/MeleeRecords.h"

#include <cstdlib>

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/growList.h"
#include "game/Chats.h"
#include "game/Melee.h"

namespace {

void showRow(Node& row, const Record& record) {
  const int change = record.whole("change");
  // The sign of the change decides the outcome, so a change of 0 counts as lost.
  const bool attack = record.has("attack"), won = change > 0;
  const std::string points = std::to_string(std::abs(change)), &name = record.text("name");
  writeName(row, "Text_name_N", name);
  fill(row, "Text_LevelNumber", record.text("level"));
  fill(row, "Image_headIcon", headPicture(record.whole("icon_id")));
  // The picture that does not apply is given "-": a won fight blanks the word for failure.
  fill(row, won ? "Image_word_fail" : "Image_word_success", "-");
  fill(row, attack ? "Image_defend" : "Image_attack", "-");
  fill(row, "AtlasLabel_green", won ? points : "-");
  fill(row, "AtlasLabel_red", won ? "-" : points);
  fill(row, "Text_goldCoin_N", "-");
  // Only the battle's number is captured and looked up at the tap; if the battle is no longer
  // kept, nothing happens.
  row.at("Button_fightReview").onTap([battle = record.whole("battle")] {
    if (const BattleRecord* kept = Battles::kept(battle)) replay(*kept);
  });
  // Capturing by value copies the name as well, although it is a reference here. The message
  // appears only if the chat has accepted the text.
  row.at("Button_sendResult").onTap([=] {
    if (Chats::say("world", modeText(won ? "meleeWon" : "meleeLost", {name, points})))
      MoveMessage::show(modeText("resultSent"));
  });
}

}  // namespace

MeleeRecordLayer::MeleeRecordLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Daluandou_fightRecord") {
  const Records& records = Melee::records();
  growList(uimap.at<ScrollView>("ScrollView_record"), "StrategyUIall/StrategyUIView_Daluandou_fightReview",
           records.size(), 0, [&](Node& row, size_t i) { showRow(row, records[i]); });
}
