/*
 * Follows servants through their windows: equipping, advancing, outfits, runes, summoning and
 * talents. Most tests open a window directly by a path with a servant's or piece's number behind
 * it, tap what it offers, and compare the servant's record and the player's stock with values read
 * before the tap. Some change the data behind an open window instead and wait for it to follow.
 */
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Picture.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Strength.h"
#include "tests/Player.h"

namespace {

class Hero : public Player {
 protected:
  // find() gives null for a servant that the player does not have, so this is for owned ones
  // alone.
  static Record& servant(int id) { return *Servants::find(id); }
  // Names such as Button_upgrade or Image_baseMap_00 may occur in several pieces, so the search is
  // kept to the piece that is meant.
  static Node* in(const char* piece, const char* node) { return shown(piece)->find(node); }
};

}  // namespace

TEST_F(Hero, ATappedServantIsEquippedAndAdvances) {
  enter("HeroUIall/HeroUIView");
  tap(topWindow()->uimap.at("ScrollView").children()[1]->child("Image_frame"));
  ASSERT_TRUE(reads("星见璃"));
  // Both values are read before anything is equipped, because equipping takes a robe from the
  // stock and advancing raises the power.
  const int before = Strength::powerOf(servant(6013)), robes = RoleData::get().amount(10012);
  tap("Button_oneKey");
  EXPECT_EQ(RoleData::get().amount(10012), robes - 1);
  EXPECT_FALSE(shown("Button_oneKey"));
  tap("Button_upgradeClass");
  EXPECT_TRUE(reads("星辰陨落"));  // the skill that the new colour unlocks
  EXPECT_EQ(servant(6013).whole("grade"), 9);
  EXPECT_GT(Strength::powerOf(servant(6013)), before);
  tap("Button_confirm");
  // The button went away once everything was equipped; after the advance there is something to
  // equip again.
  EXPECT_TRUE(shown("Button_oneKey"));
  tap("Button_right");
  EXPECT_TRUE(reads("烬野"));
}

TEST_F(Hero, StarsSkillsAndBreakthroughsTakeWhatTheyCost) {
  enter("HeroUIall/HeroUIView_servant 6009");
  RoleData& player = RoleData::get();
  tap("Button_upgradeStar");
  EXPECT_EQ(servant(6009).whole("stars"), 5);
  EXPECT_EQ(player.amount(26009), 6);
  tap("Button_confirm");
  EXPECT_TRUE(shown("Button_reborn"));

  tap("Button_skillDetail");
  double gold = player.player_info.number("gold");
  tap(in("ProjectNode_skill_002", "Button_upgrade"));
  EXPECT_EQ(servant(6009).whole("skill2"), 37);
  // The price follows the level before the upgrade: from 36 to 37 it is 36 * 300 = 10800 gold.
  EXPECT_EQ(player.player_info.number("gold"), gold - 36 * 300);

  tap("CheckBox_break");
  int stones = player.amount(30007);
  tap("Button_breakOrUpgrade");
  EXPECT_EQ(servant(6009).whole("breakthrough"), 3);
  EXPECT_LT(player.amount(30007), stones);
  tap("Button_confirm");
  // Gaining the negative of the whole amount empties the stock, so the next breakthrough must fail
  // and leave the servant at 3.
  player.gain(30007, -player.amount(30007));
  tap("Button_breakOrUpgrade");
  EXPECT_EQ(servant(6009).whole("breakthrough"), 3);
  EXPECT_TRUE(reads("突破石"));  // and where to get it
}

TEST_F(Hero, AWornOutfitShowsWhereverTheServantStands) {
  enter("HeroUIall/HeroUIView_servant 6013");
  EXPECT_TRUE(shown("6013"));
  openWindow("HeroUIall/HeroUIView_clothes 6013");
  wait(0.5f);
  in("FileNode_clothes_02", "Panel_click")->tap();  // the next card covers its middle
  EXPECT_TRUE(shown("601301")) << "the chosen one is not tried on";
  tap("Button_change");
  // Closing the wardrobe uncovers the servant's window below, which must have changed along with
  // it; the battle opened next must show the outfit too.
  topWindow()->removeFromParent();
  EXPECT_TRUE(shown("601301"));
  openWindow("FightUIall/FightUIView 1");
  wait(0.5f);
  EXPECT_TRUE(shown("601301"));
}

TEST_F(Hero, RunesGrowUpToTheirCap) {
  enter("HeroUIall/HeroUIView_servant 6004");
  tap("CheckBox_fuwen");
  tap("Image_fuwenIcon_02");
  // This puts the rune one below its cap: the first tap takes it to 42, the second must change
  // nothing.
  servant(6004).set("rune2", 41);
  tap(in("ProjectNode_006", "Image_baseMap_00"));
  tap(in("ProjectNode_006", "Image_baseMap_00"));
  EXPECT_EQ(servant(6004).whole("rune2"), 42);
  int gems = RoleData::get().amount(30015);
  // At the cap a tap on another gem must not use up any of item 30015 either.
  tap(in("ProjectNode_001", "Image_baseMap_00"));
  EXPECT_EQ(RoleData::get().amount(30015), gems);
}

TEST_F(Hero, CompleteFragmentsSummonAServant) {
  enter("HeroUIall/HeroUIView");
  ASSERT_FALSE(Servants::find(6029));
  size_t own = RoleData::get().servants.size();
  // The cards of owned servants come first. With n of them at 0 to n - 1, index n is the first
  // card behind them, which offers the summons.
  tap(topWindow()->uimap.at("ScrollView").children()[own]->find("Button_word_clickCall"));
  tap("Button_call");
  EXPECT_TRUE(Servants::find(6029));
  EXPECT_TRUE(reads("镜夜阑"));
}

TEST_F(Hero, WhoIsSummonedElsewhereIsNoLongerMissing) {
  enter("HeroUIall/HeroUIView_servantUncallInfo 6014");
  // The servant is added behind the window's back, and the window has to notice it by itself.
  Servants::add(6014);
  wait(0.5f);
  EXPECT_FALSE(shown("Button_getFragment"));
}

TEST_F(Hero, ATappedTalentIsMarkedWhereItCounts) {
  enter("HeroUIall/HeroUIView_servant 6013");
  tap("CheckBox_gift");
  for (int row = 1; row <= 4; ++row) {
    auto& box =
        dynamic_cast<CheckBox&>(*in(("ProjectNode_0" + std::to_string(row)).c_str(), "CheckBox_attack"));
    // Two taps switch the talent on and off again in either order, so the check holds whatever was
    // chosen before.
    for (int taps = 0; taps < 2; ++taps) {
      tap(&box);
      EXPECT_EQ(box.selected(), servant(6013).text("talent" + std::to_string(row)) == "attack") << row;
    }
  }
}

TEST_F(Hero, TheWayToAPieceLeadsThroughWhatIsLackingNow) {
  enter("HeroUIall/HeroUIView_compound 10018");
  // The node is looked up anew at each call, so the result is what the window shows after its
  // latest refresh.
  const auto second = [] {
    return topWindow()->uimap.at<Picture>("ProjectNode_level02.Image_itemIcon").image();
  };
  EXPECT_EQ(second(), itemPicture(10017));
  RoleData::get().gain(10017, 1);
  // With one 10017 in stock and one 10016 less, the second step must no longer lead to 10017 but
  // to 10016.
  RoleData::get().gain(10016, -1);
  wait(0.5f);
  EXPECT_EQ(second(), itemPicture(10016));
}
