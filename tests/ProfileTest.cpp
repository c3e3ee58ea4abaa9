/*
 * Plays through the windows for the role, gift codes, mails and rankings by tapping and typing,
 * then compares the screen with the records in RoleData. A test first starts the client with enter
 * or start, and half a second of waiting lets a newly opened window settle before it is used.
 * Prices and rewards are checked as differences from an amount read beforehand, so the starting
 * wealth does not matter.
 */
#include "app/shared/Settings.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "game/DyGuild.h"
#include "game/Items.h"
#include "game/Mails.h"
#include "game/Recharge.h"
#include "game/RoleData.h"
#include "tests/Player.h"

namespace {

class Profile : public ::Player {
 protected:
  // The node must exist, as it is dereferenced at once. One that is no Label makes the cast throw
  // std::bad_cast, which fails the test.
  static std::string textOf(const Node* label) { return dynamic_cast<const Label&>(*label).text(); }
};

}  // namespace

TEST_F(Profile, ShowsANewNameEverywhere) {
  enter("RoleUIall/RoleUIView");
  // A reference, so the checks below read what the window has written to the record meanwhile.
  Record& player = RoleData::get().player_info;
  double diamonds = player.number("diamond");
  EXPECT_EQ(textOf(shown("Text_RoleName")), player.text("name"));
  tap("Button_changeName");
  tap("Button_confirm");
  EXPECT_TRUE(reads("请输入昵称"));
  type("TextField_input", "北斗");  // somebody else
  tap("Button_confirm");
  EXPECT_TRUE(reads("该昵称已被使用"));
  type("TextField_input", "");
  // The blanks around the name are dropped before it is stored and shown.
  type("TextField_input", " 青山 ");
  tap("Button_confirm");
  EXPECT_EQ(player.text("name"), "青山");
  // Exactly one price of 200 is gone, so the two refused attempts above have cost nothing.
  EXPECT_EQ(player.number("diamond"), diamonds - 200);
  EXPECT_EQ(textOf(shown("Text_RoleName")), "青山");
  EXPECT_EQ(textOf(shown("Text_playerName_N")), "青山");  // in the city

  // One diamond less than the price of 200: neither the name nor the diamonds may change.
  player.set("diamond", 199.0);
  tap("Button_changeName");
  type("TextField_input", "远山");
  tap("Button_confirm");
  EXPECT_EQ(player.text("name"), "青山");
  EXPECT_EQ(player.number("diamond"), 199);
}

TEST_F(Profile, FollowsTheChosenHeadIcon) {
  enter("RoleUIall/RoleUIView");
  tap("Image_baseMap_06");
  // The head icons are nodes named by their id, and the same id is stored as icon_id and chooses
  // the large picture.
  tap(shown("5003")->child("Image_baseMap_01"));
  tap("Button_confirm");
  EXPECT_EQ(RoleData::get().player_info.text("icon_id"), "5003");
  EXPECT_EQ(dynamic_cast<Picture&>(*shown("Image_lihui")).image(), "UI/icon/lihui/5003.png");
}

TEST_F(Profile, ClosesTheWindowThatItOpenedBeforeItself) {
  enter("RoleUIall/RoleUIView");
  tap("Button_systemSetting");
  tap("Button_2");
  // The button switches music alone, which the effects setting next to it proves.
  EXPECT_FALSE(Settings::isOn("music"));
  EXPECT_TRUE(Settings::isOn("effects"));
  // Going back closes the topmost window. The first step must leave the role window standing, the
  // second closes that too.
  topWindow()->back();
  wait(0.5f);
  EXPECT_FALSE(shown("Button_2"));
  ASSERT_TRUE(shown("Text_RoleName"));
  topWindow()->back();
  wait(0.5f);
  EXPECT_FALSE(shown("Text_RoleName"));
}

TEST_F(Profile, ANewPlayerIsNamedAndHearsHowTheStoryBegins) {
  start("MainUIView");
  RoleData::get().player_info.set("name", "");
  enterScene("MainScene");
  wait(0.5f);
  // These blanks are full-width ones, as Chinese keyboards type them, and are dropped like the
  // narrow ones.
  type("TextField_input", "　远山　");
  tap("Button_confirm");
  EXPECT_EQ(RoleData::get().player_info.text("name"), "远山");
  EXPECT_TRUE(reads("你醒了"));
}

TEST_F(Profile, ExchangesAGiftCodeOnce) {
  enter("RoleUIall/RoleUIView_giftConversion");
  double gold = RoleData::get().player_info.number("gold");
  type("TextField_input", "VIP66");
  tap("Button_confirm");
  EXPECT_TRUE(reads("兑换码无效"));
  // Typing adds to the text that is already there, so the refused VIP66 becomes VIP666.
  type("TextField_input", "6");
  tap("Button_confirm");
  EXPECT_EQ(RoleData::get().player_info.number("gold"), gold + 66666);
  tap("Button_OK");
  openWindow("RoleUIall/RoleUIView_giftConversion");
  wait(0.5f);
  // The same code in small letters counts as used, and the gold stays as it was after the first
  // exchange.
  type("TextField_input", "vip666");
  tap("Button_confirm");
  EXPECT_TRUE(reads("已使用"));
  EXPECT_EQ(RoleData::get().player_info.number("gold"), gold + 66666);
}

TEST_F(Profile, ClaimsEachMailOnce) {
  enter("GeneralUIall/GeneralUIView_mail/GeneralUIView_mail");
  double gold = RoleData::get().player_info.number("gold");
  // What follows the blank in a window's name is handed to the window, here the id of the mail to
  // open.
  openWindow("GeneralUIall/GeneralUIView_mail/GeneralUIView_mail_open 1");
  wait(0.5f);
  tap("Button_get");
  EXPECT_EQ(RoleData::get().player_info.number("gold"), gold + 30000);
  tap("Button_OK");
  tap("Button_close");
  tap("Button_oneKey");
  // 80000 is what the other mails hold. Had the opened mail been paid a second time, its 30000
  // would come on top.
  EXPECT_EQ(RoleData::get().player_info.number("gold"), gold + 30000 + 80000);
  tap("Button_OK");
  tap("Button_oneKey");
  EXPECT_TRUE(reads("没有可领取"));
}

TEST_F(Profile, AMailShowsAllThatItHolds) {
  start("MainUIView");
  std::vector<Reward> rewards;
  // Thirteen different items, two of each, so that the list of rewards grows long.
  for (int item = 30001; item <= 30013; ++item) rewards.push_back({item, 2});
  Mails::send("礼物", "远山", "收好。", rewards);
  // The mail just sent stands first in the list, and its id tells the window which one to show.
  openWindow("GeneralUIall/GeneralUIView_mail/GeneralUIView_mail_open " + Mails::all().begin()->text("id"));
  wait(0.5f);
  const size_t parts = shown("ScrollView")->children().size();
  // The rewards are the last children of the list, and the names count children from 1. With 15
  // children the loop taps 15 down to 3, which makes thirteen.
  for (size_t part = parts; part > parts - rewards.size(); --part)
    EXPECT_NO_THROW(tap("ScrollView." + std::to_string(part)));
}

TEST_F(Profile, OffersTheFirstRechargeUntilItIsMade) {
  enter("RoleUIall/RoleUIView");
  EXPECT_TRUE(topWindow()->uimap.at("Button_pay").visible());
  Recharge::add(60, 0);
  // The window is opened anew after the recharge, and the new one must come without the button.
  openWindow("RoleUIall/RoleUIView");
  EXPECT_FALSE(topWindow()->uimap.at("Button_pay").visible());
}

TEST_F(Profile, RanksThePlayerAmongTheOthers) {
  enter("RankUIall/RankUIView");
  // Fetched once before the tabs change, so the card has to be the same node under each of them.
  Node* card = shown("ProjectNode_player");
  for (const char* tab : {"CheckBox_playerLevel", "CheckBox_servant", "CheckBox_association"}) {
    topWindow()->uimap.at(tab).tap();
    const std::vector<NodePtr>& rows = shown("ScrollView_rankList")->children();
    auto value = [](Node& row) { return std::stod(textOf(row.find("Text_rankNumber"))); };
    // Compares neighbours and lets equal values pass; a list with fewer than two rows has nothing
    // to compare.
    for (size_t i = 1; i < rows.size(); ++i) EXPECT_GE(value(*rows[i - 1]), value(*rows[i])) << tab;
    EXPECT_EQ(textOf(card->find("Text_playerName")), RoleData::get().player_info.text("name"));
  }
}

TEST_F(Profile, ShowsWhoLeadsAGuildAndWhoFightsForAPlayer) {
  enter("RankUIall/RankUIView CheckBox_association");
  Node& first = *shown("ScrollView_rankList")->children().front();
  EXPECT_EQ(textOf(first.find("Text_playerName")), "苍穹之翼");
  EXPECT_EQ(textOf(first.find("Text_associationName")), "星野遥");
  DyGuild::get().leave();
  // The open window has to notice by itself that the player has left the guild.
  wait(0.1f);
  EXPECT_TRUE(reads("未上榜"));

  openWindow("RankUIall/RankUIView_viewLineUp 10086001");
  wait(0.5f);
  EXPECT_TRUE(reads("祝南枝"));  // the master of the line-up, not the head icon's
  for (const Record& servant : RoleData::get().servants) {
    const bool stands =
        RoleData::get().player_info.text("lineup").find(servant.text("id")) != std::string::npos;
    // Checked both ways: a servant in the line-up must be named in the window, and one outside it
    // must not.
    EXPECT_EQ(reads(itemRecord(servant.whole("id")).text("name"), texts(*topWindow())), stands);
  }
}
