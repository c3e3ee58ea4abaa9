/*
 * Plays through the windows for teams, masters and summoning by tapping, then compares the words
 * on display and the records in RoleData with what should have come of it. The lineup tests rest
 * on a draft: taps on places and candidates change what the window shows, and the team itself
 * follows at Button_save. Records are set directly where a test needs a certain stock, with a
 * short wait when the window has to take notice.
 */
#include "app/shared/Windows.h"
#include "engine/nodes/ScrollView.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Strength.h"
#include "game/Team.h"
#include "tests/Player.h"

namespace {

class Team : public Player {
 protected:
  // Candidates go by their position on the first page, from 0; at() throws when there is no such
  // one.
  void tapCandidate(size_t i) { tap(shown("PageView")->children().at(0)->children().at(i).get()); }
  static RoleData& player() { return RoleData::get(); }
};

}  // namespace

TEST_F(Team, FightsAsItWasSaved) {
  enter("LineupUIall/LineupUIView");
  const int power = Strength::powerOfTeam(player().lineup());
  EXPECT_TRUE(reads("战斗力：" + std::to_string(power)));
  EXPECT_FALSE(shown("Button_save"));
  tapCandidate(2);  // 6001, though the team is full
  EXPECT_TRUE(reads("最多上阵5名英灵"));
  tap("Panel_select05");
  tapCandidate(2);
  // Not saved yet, so the team still holds 6009.
  EXPECT_EQ(ownTeam().units[3].static_id, 6009);
  tap("Panel_select05");
  tap("Button_relevance");
  tap("Button_save");
  EXPECT_EQ(ownTeam().units[3].static_id, 6001);
  EXPECT_EQ(ownTeam().master->link, 5);
  wait(0.1f);
  // Worked out anew, since the power above belongs to the team before the exchange.
  EXPECT_EQ(player().player_info.whole("fight_power"), Strength::powerOfTeam(player().lineup()));
  EXPECT_TRUE(shown("Button_fight"));

  // Index 3 is passed over, as it is not in the team and a tap would add it. With the five gone
  // the draft is empty, the save is refused and the saved team keeps its five.
  for (size_t i : {0, 1, 2, 4, 5}) tapCandidate(i);  // they leave
  tap("Button_save");
  EXPECT_TRUE(reads("至少上阵一名英灵"));
  EXPECT_EQ(ownTeam().units.size(), 5u);
}

TEST_F(Team, TheMasterGoesWithItsPartner) {
  enter("LineupUIall/LineupUIView 2");
  // The link is the number of the partner's place: 6001 moves from place 1 to 3 below and takes
  // the master along.
  ASSERT_EQ(player().lineup(2).whole("link"), 1);  // 6001
  tap("Panel_select03");
  tapCandidate(2);
  tap("Button_back");
  tap("Button_NO");  // stays
  tap("Button_save");
  EXPECT_EQ(player().lineup(2).whole("place3"), 6001);
  EXPECT_EQ(player().lineup(2).whole("link"), 3);
  EXPECT_EQ(player().lineup().whole("place3"), 0);  // of the team that fights

  openWindow("LineupUIall/LineupUIView 2");
  wait(0.5f);
  // A tap on a candidate who is in the team takes it out; link 0 means that the master has no
  // partner left.
  tapCandidate(2);
  tap("Button_save");
  EXPECT_EQ(player().lineup(2).whole("link"), 0);
}

TEST_F(Team, APlayerWithoutAnybodyIsToldWhatToDo) {
  enter("MasterUIall/MasterUIView");
  // The lists are emptied under a window that is already open, so that one has to cope with it
  // too.
  for (Records* all : {&player().servants, &player().masters, &player().souls, &player().items}) all->clear();
  for (const char* window :
       {"AssistantUIall/AssistantUIView", "AssistantUIall/AssistantUIView_grow 7001", "BagUIall/BagUIView",
        "CallUIall/CallUIView", "ChurchUIall/ChurchUIView", "ChurchUIall/ChurchUIView_exchange",
        "ChurchUIall/ChurchUIView_reset", "ChurchUIall/ChurchUIView_magicDressReset",
        "ChurchUIall/ChurchUIView_smelt", "DojoUIall/DojoUIView", "HeroUIall/HeroUIView_clothes 6013",
        "HeroUIall/HeroUIView", "MasterUIall/MasterUIView", "HeroUIall/HeroUIView_servant 6004",
        "LineupUIall/LineupUIView"}) {
    openWindow(window);
    wait(0.3f);
    // Where a window has this box, its other page has to stand empty lists as well; elsewhere the
    // lookup gives null.
    if (Node* masters = topWindow()->uimap["CheckBox_master"]) tap(masters);
  }
  EXPECT_TRUE(reads("先去召唤"));
}

TEST_F(Team, MastersRiseWithFragmentsAndMarks) {
  enter("MasterUIall/MasterUIView 5003");
  EXPECT_FALSE(shown("Button_upgradeStar"));
  player().gain(25003, 100);
  wait(0.1f);
  // Both are read before the tap, which changes the stock and the stars.
  const int fragments = player().amount(25003), needed = Servants::fragmentsForStar(*Masters::find(5003));
  tap("Button_upgradeStar");
  EXPECT_EQ(Masters::find(5003)->whole("stars"), 3);
  EXPECT_EQ(player().amount(25003), fragments - needed);

  tap("CheckBox_lingzhou");
  const int marks = player().amount(30031);
  tap("Button_strengthen");
  EXPECT_EQ(Masters::find(5003)->whole("curse1"), 13);
  EXPECT_EQ(player().amount(30031), marks - 7);
  tap(shown("ProjectNode_zhouhen05")->child("Image_baseMap_01"));
  tap("Button_change");
  EXPECT_TRUE(reads("祝南枝达到5星后可用"));
}

TEST_F(Team, GrowsBySummoning) {
  enter("CallUIall/CallUIView");
  player().player_info.set("diamond", 600);
  const int souls = player().amount(39907);
  tap("Button_callOne");  // the first of the day
  EXPECT_EQ(player().player_info.number("diamond"), 600);
  EXPECT_EQ(player().amount(39907), souls + 20);
  while (!topWindow()->uimap["Button_again"]) topWindow()->removeFromParent();  // new servants
  tap("Button_confirm");
  tap("Button_callTen");
  // 600 less 540 for ten; the first single call was free. The 60 left do not pay for another ten.
  EXPECT_EQ(player().player_info.number("diamond"), 60);
  // 20 for the single call and at least 200 for the ten.
  EXPECT_GE(player().amount(39907), souls + 220);
  while (!topWindow()->uimap["Button_again"]) topWindow()->removeFromParent();  // new servants
  tap("Button_again");
  EXPECT_TRUE(reads("钻石不足"));
}
