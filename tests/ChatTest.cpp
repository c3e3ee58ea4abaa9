/*
 * Plays the chat and the windows around it as a player would, by taps and typed text, and judges
 * by what can then be read on the screen or in the player's record. Each test starts in the main
 * view. Answers from others depend on the server's clock, so tests move it with `later` instead of
 * waiting.
 */
#include "app/shared/Windows.h"
#include "game/Chats.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "tests/Player.h"

namespace {

class Chat : public ::Player {
 protected:
  void SetUp() override { start("MainUIView"); }
  // Moves the server's clock, then lets the stage run for half a second so that the screens can
  // react to it.
  void later(int seconds) {
    ServerTime::setNow(ServerTime::now() + seconds);
    wait(0.5f);
  }
};

}  // namespace

TEST_F(Chat, KeepsWhatIsSaidToItsChannel) {
  tap("Image_Button_chat01");
  type("TextField_typeIn", "大家好");
  tap("Button_send");
  EXPECT_TRUE(reads("大家好"));
  type("TextField_typeIn", "有人吗");
  tap("Button_send");
  EXPECT_TRUE(reads("免费发言还需要"));
  // Looks in the list alone, because the refused text still stands in the input field. The next
  // channel sends it from there without retyping.
  EXPECT_FALSE(reads("有人吗", texts(*shown("ScrollView"))));
  tap("CheckBox_association");
  EXPECT_FALSE(reads("大家好"));
  tap("Button_send");  // free there
  EXPECT_TRUE(reads("有人吗"));

  tap("CheckBox_privateChat");
  type("TextField_search", "10086012");
  tap("Button_add");
  type("TextField_input", "你好");
  tap("Button_send");
  EXPECT_TRUE(reads("你好"));
  tap(shown("10086012")->find("Button_shutDownMoveOut"));
  EXPECT_FALSE(shown("10086012"));
  EXPECT_FALSE(reads("你好"));
  // The number is still in the search field, so this tries to add the player just blocked.
  tap("Button_add");
  EXPECT_TRUE(reads("该玩家在黑名单中"));
}

TEST_F(Chat, HoldsTheStakeOfAChallenge) {
  const Record& player = RoleData::get().player_info;
  double gold = player.number("gold");
  tap("Image_Button_chat01");
  tap("Button_arena");
  tap(shown("Node_1")->child("Button_fight"));
  tap("Button_plus");
  tap("Button_publicFight");
  // The stake leaves the purse when the challenge is published, not when it is fought; cancelling
  // returns all of it.
  EXPECT_EQ(player.number("gold"), gold - 15000);
  tap("Button_cancel");
  EXPECT_EQ(player.number("gold"), gold);
}

TEST_F(Chat, LeadsToAStudentAndAPartner) {
  openWindow("GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher");
  wait(0.5f);
  tap("Button_relieveRelationship");
  tap("Button_YES");
  EXPECT_TRUE(reads("还没有人申请成为你的学生"));
  // Applicants turn up with time, so the list that was just empty has one after 100 seconds.
  later(100);
  ASSERT_TRUE(shown("10086015"));
  tap(shown("10086015")->child("Button_apply"));
  EXPECT_TRUE(reads("学生：月见草"));
  tap("CheckBox_partner");
  tap("Button_searchPartner");
  tap("Button_inputID_partner");
  type("TextField_inputID", "10086009");
  EXPECT_FALSE(shown("Text_fightPower_N"));
  tap("Button_search");
  tap("Button_apply");
  topWindow()->back();
  wait(0.5f);
  tap("CheckBox_applied_partner");
  EXPECT_TRUE(shown("10086009"));
}

TEST_F(Chat, MarksAnAnswerUntilItHasBeenRead) {
  EXPECT_FALSE(shown("Image_newMessage"));
  // Speaks without opening the chat, so the answer arrives unread.
  Chats::say("10086012", "你好");  // to whom the player has not talked before
  later(8);
  EXPECT_TRUE(shown("Image_newMessage"));
  tap("Image_Button_chat01");  // leads to it
  EXPECT_TRUE(reads("你好"));
  back();
  EXPECT_FALSE(shown("Image_newMessage"));
}

TEST_F(Chat, AnnouncesOneStrokeOfLuckAfterTheOther) {
  // Both are told at once; the second has to wait until the first has had its time.
  for (int treasure : {16001, 16004}) Notices::tell({Notice::Kind::Broadcast, "晨曦", treasure, {}});
  wait(1);
  EXPECT_TRUE(reads("焚山酒樽"));
  EXPECT_FALSE(reads("无声之雪"));
  wait(5);
  EXPECT_FALSE(reads("焚山酒樽"));
  EXPECT_TRUE(reads("无声之雪"));
}
