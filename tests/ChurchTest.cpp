/*
 * Spends and returns materials in the church's windows and compares the player's holdings before
 * and after. All tests work on the shared RoleData, so amounts are read just before the step under
 * test and checked as differences. Steps that cost or destroy something mostly ask first: the
 * tests check that nothing changes until Button_YES. Where several windows lie on one another,
 * `topWindow()` restricts the search to the uppermost.
 */
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "tests/Player.h"

namespace {

class Church : public Player {
 protected:
  static RoleData& player() { return RoleData::get(); }
};

}  // namespace

TEST_F(Church, SmeltsSixPiecesIntoOne) {
  enter("ChurchUIall/ChurchUIView_smelt");
  player().gain(10012, 4);
  // The window was opened before the pieces were gained, so it is opened afresh to list them.
  topWindow()->removeFromParent();
  openWindow("ChurchUIall/ChurchUIView_smelt");
  const int rings = player().amount(10016), skirts = player().amount(10012);
  tap("Button_smelt");
  EXPECT_TRUE(reads("还需要放入6件材料"));
  // Walks a copy of the list, which stays valid even if a tap rebuilds the cells. Each cell is
  // tapped until the six places are full or `skirts` taps are spent.
  for (const NodePtr& cell : std::vector<NodePtr>(shown("ScrollView_material")->children())) {
    for (int i = 0; i < skirts && !reads("6/6"); ++i) cell->at("FileNode_item.Image_baseMap").tap();
  }
  wait(0.1f);
  ASSERT_TRUE(reads("6/6"));
  tap("Button_smelt");
  // Smelting only asks at first; the ring comes with the answer below.
  EXPECT_EQ(player().amount(10016), rings);
  tap("Button_YES");
  EXPECT_EQ(player().amount(10016), rings + 1);
}

TEST_F(Church, SmeltingMoreTakesOutOnlyWhatIsTooLittle) {
  enter("ChurchUIall/ChurchUIView_smelt");
  // Brings the holding to exactly 10, whatever the player began with.
  player().gain(10012, 10 - player().amount(10012));
  wait(0.1f);
  tap("ScrollView_material.2");  // of which there is one
  for (int i = 0; i < 5; ++i) tap("ScrollView_material.3");
  ASSERT_TRUE(reads("6/6"));
  // Two targets need 12 pieces and double each material. Five become ten, which are there; the
  // single piece would have to become two and is taken out, which leaves 10 of 12.
  tap("Button_targetItem_plus");
  EXPECT_TRUE(reads("10/12"));
}

TEST_F(Church, ResetsReturnWhatWasSpent) {
  enter("ChurchUIall/ChurchUIView_reset");
  ASSERT_EQ(Servants::find(6004)->whole("breakthrough"), 4);
  const int stones = player().amount(30007);
  tap("Button_reset");
  EXPECT_EQ(Servants::find(6004)->whole("breakthrough"), 4);
  tap("Button_YES");
  EXPECT_EQ(Servants::find(6004)->whole("breakthrough"), 0);
  // The four levels cost 4, 6, 8 and 10 stones, so 28 come back.
  EXPECT_EQ(player().amount(30007), stones + 4 + 6 + 8 + 10);

  openWindow("ChurchUIall/ChurchUIView_magicDressReset");
  wait(0.5f);
  tap(topWindow()->uimap.root->find("FileNode_master_02.Image_baseMap_01"));
  Masters::find(5003)->set("curse1", 200);  // took 39800000 gold
  // Read after the level was raised by hand, so that the difference is the reset's doing alone.
  const int gold = player().amount(1);
  const double diamonds = player().player_info.number("diamond");
  tap("Button_reset");
  tap("Button_YES");
  EXPECT_EQ(Masters::find(5003)->whole("dress1"), 0);
  EXPECT_GT(player().amount(1), gold);
  EXPECT_EQ(player().player_info.number("diamond"), diamonds - 50);
}

TEST_F(Church, GiftsRiseAndOpenTheNext) {
  enter("ChurchUIall/ChurchUIView");
  tap(topWindow()->uimap.root->find("Node_gift.Image_gift_normal"));
  tap(topWindow()->uimap.root->find("Node_giftPage.ProjectNode_07.Image_gift_frame"));
  EXPECT_TRUE(reads("开启等级：不屈之誓 Lv.5"));
  // This gift is still locked: the tap must explain what is lacking and raise nothing.
  tap("Button_upgrade");
  EXPECT_TRUE(reads("先将不屈之誓升到5级"));
  topWindow()->removeFromParent();
  tap(topWindow()->uimap.root->find("Node_giftPage.ProjectNode_03.Image_gift_frame"));
  const int gems = player().amount(30004);
  tap("Button_upgrade");
  // One level more for 4 gems, which the restoring below gives back as part of the 16 for seven
  // levels.
  EXPECT_EQ(player().player_info.whole("gift1_3"), 7);
  EXPECT_EQ(player().amount(30004), gems - 4);
  topWindow()->removeFromParent();

  const double diamonds = player().player_info.number("diamond");
  tap("Button_allRestore");
  tap("Button_YES");
  // Restoring removes the entry altogether instead of setting it to zero.
  EXPECT_FALSE(player().player_info.has("gift1_3"));
  EXPECT_EQ(player().player_info.number("diamond"), diamonds - 100);
  EXPECT_EQ(player().amount(30004), gems - 4 + 30 + 20 + 16);  // for 10, 8 and 7 levels
}

TEST_F(Church, StrengtheningShowsBeforeItIsKept) {
  enter("ChurchUIall/ChurchUIView");
  const std::string kept = player().player_info.text("strengthen2");
  const int stones = player().amount(30003);
  tap(topWindow()->uimap.root->find("Node_button_strengthen.Image_strengthen_normal"));
  tap("Image_frame_02_normal");
  tap("Button_strengthen_ten");
  // Ten tries at 8 stones each are paid at once, although the result is not yet kept.
  EXPECT_EQ(player().amount(30003), stones - 80);
  // An undecided result must be saved or restored before the next try. It blocks its own frame
  // only, as the other frame shows.
  EXPECT_FALSE(shown("Button_strengthen_ten"));
  tap("Image_frame_01_normal");
  EXPECT_TRUE(shown("Button_strengthen_ten"));
  topWindow()->removeFromParent();  // what was paid for waits
  openWindow("ChurchUIall/ChurchUIView");
  wait(0.5f);
  tap(topWindow()->uimap.root->find("Node_button_strengthen.Image_strengthen_normal"));
  tap("Image_frame_02_normal");
  // Gives up the waiting result, and the old values stand as if nothing had been tried; the stones
  // stay spent.
  tap("Button_restore");
  tap("Button_YES");
  EXPECT_EQ(player().player_info.text("strengthen2"), kept);
  tap("Button_strengthen_ten");
  tap("Button_save");
  EXPECT_NE(player().player_info.text("strengthen2"), kept);
  EXPECT_TRUE(shown("Button_strengthen_ten"));

  tap("Button_unionStrengthen");  // every level brings something
  EXPECT_TRUE(reads("4.4"));
  EXPECT_TRUE(reads("4.5"));
}

TEST_F(Church, HandbooksRiseWithTheServantsThatMeetThem) {
  enter("ChurchUIall/ChurchUIView");
  tap(topWindow()->uimap.root->find("Node_tujian.Image_tujian_normal"));
  ASSERT_EQ(player().player_info.whole("book1"), 2);
  const int crystals = player().amount(30006);
  tap("Button_strengthen");
  EXPECT_EQ(player().player_info.whole("book1"), 3);
  EXPECT_EQ(player().amount(30006), crystals - 30);
  // The next level asks for one more swordsman than the player has, so the level stays at 3.
  tap("Button_strengthen");
  EXPECT_TRUE(reads("还需要一位剑士"));
  EXPECT_EQ(player().player_info.whole("book1"), 3);
}

TEST_F(Church, ExchangesOnlyLevelsThatBothMayHave) {
  enter("ChurchUIall/ChurchUIView_exchange");
  Record &swordsman = *Servants::find(6004), &other = *Servants::find(6001),
         &youngest = *Servants::find(6038);
  const int before = swordsman.whole("rune1");
  // The two must differ, or an exchange could not be told from none.
  ASSERT_GT(before, other.whole("rune1"));
  swordsman.set("growth5", 70);
  // Opens the list for the second place and takes the servant at this index; the waits let the
  // list open and close.
  auto pick = [this](size_t place) {
    tap(topWindow()->uimap.root->find("FileNode_item_02.Image_baseMap"));
    wait(0.5f);
    shown("ScrollView")->children()[place]->children()[0]->tap();
    wait(0.5f);
  };
  // The last servant is only at level 8, too low for the runes of the first, so the exchange is
  // refused and both keep theirs.
  pick(player().servants.size() - 1);
  tap("Button_exchange");
  EXPECT_TRUE(reads("丁禾只有8级"));
  EXPECT_EQ(youngest.whole("rune1"), 0);
  pick(2);
  tap("Button_exchange");
  // The values change places: the other had 0 in both, which the swordsman now has.
  EXPECT_EQ(swordsman.whole("rune1"), 0);
  EXPECT_EQ(swordsman.whole("growth5"), 0);
  EXPECT_EQ(other.whole("rune1"), before);
  EXPECT_EQ(other.whole("growth5"), 70);
  tap("CheckBox_baoju");
  tap("Button_exchange");
  EXPECT_TRUE(reads("凌霜绯还没有佩戴宝具"));
}
