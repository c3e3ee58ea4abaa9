/*
 * Drives the bag window as a player would, by tapping named nodes, and checks what that does to
 * items, gold, stamina and servants in the game's data. Each test enters the window and picks a
 * tab before it touches an item. Most expected values are offsets from amounts read beforehand, so
 * those reads must stay ahead of the taps.
 */
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "game/Bag.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "tests/Player.h"

namespace {

class BagTest : public Player {
 protected:
  size_t cells() { return shown("ScrollView_cailiao")->children().size(); }
  void tapTab(const char* name) { tap(topWindow()->uimap[name]); }
};

}  // namespace

TEST_F(BagTest, SortsTheItemsByKindAndSellsThem) {
  enter("BagUIall/BagUIView");
  RoleData& data = RoleData::get();
  // The tab that is open on entering counts first. Together with the three others its cells must
  // add up to all items, so none may be missing or shown twice.
  size_t found = cells();
  for (const char* tab : {"Image_item_normal", "Image_fragment_normal", "Image_baoju_normal"}) {
    tapTab(tab);
    EXPECT_GT(cells(), 0u) << tab;
    found += cells();
  }
  EXPECT_EQ(found, data.items.size());

  tapTab("Image_equipment_normal");
  size_t kinds = cells();
  ASSERT_EQ(data.amount(10001), 3);  // the first one, at 120 each
  double gold = data.player_info.number("gold");
  tap("Image_button01_normal");
  // All picks the three that are owned and minus makes it two: 2 * 120 = 240, and one stays in the
  // bag.
  tap("Button_all");
  tap("Button_minus");
  EXPECT_TRUE(reads("240"));
  tap("Button_sale");
  EXPECT_EQ(data.amount(10001), 1);
  EXPECT_EQ(data.player_info.number("gold"), gold + 240);

  // Takes the last one away behind the window's back. After a moment the window must have dropped
  // its cell by itself.
  data.gain(10001, -1);
  wait(0.1f);
  EXPECT_EQ(cells(), kinds - 1);
  EXPECT_EQ(data.amount(10001), 0);
}

TEST_F(BagTest, UsesWhatRestoresStamina) {
  enter("BagUIall/BagUIView");
  tapTab("Image_item_normal");
  double power = RoleData::get().player_info.number("power");
  int owned = RoleData::get().amount(30010);
  // Taps one icon after another until the window shows the wanted item's name, so the test does
  // not depend on their order.
  for (const NodePtr& icon : shown("ScrollView_cailiao")->children()) {
    icon->child("Image_baseMap")->tap();
    if (reads("清心草")) break;
  }
  tap("Image_button02_normal");
  // This one step has to reach everything owned, since nothing may be left below. Each item
  // restores 60.
  tap("Button_plus10");
  tap("Button_use");
  EXPECT_EQ(RoleData::get().amount(30010), 0);
  EXPECT_EQ(RoleData::get().player_info.number("power"), power + 60 * owned);
}

TEST_F(BagTest, TeachesAServantWithPotions) {
  enter("BagUIall/BagUIView");
  tapTab("Image_item_normal");
  const int owned = RoleData::get().amount(30001);
  // A copy, because the experience before the lesson is compared with the live record afterwards.
  const Record servant = *Servants::find(6004);
  tap("Image_button02_normal");
  // One more than the single potion it starts with: two are used, for 500 experience each.
  tap("Button_plus1");
  tap("Button_use");
  // The first servant in the list has to be 6004, whose experience is checked.
  tap(shown("ScrollView")->children()[0]->children()[0].get());
  EXPECT_EQ(RoleData::get().amount(30001), owned - 2);
  EXPECT_EQ(Servants::find(6004)->number("exp"), servant.number("exp") + 1000);

  // At level 100 the servant learns nothing more, so the potion must stay in the bag.
  Servants::find(6004)->set("level", 100);
  Bag::teach(30001, 1, 6004);
  EXPECT_EQ(RoleData::get().amount(30001), owned - 2) << "used up for nothing";
}

TEST_F(BagTest, PutsFragmentsTogetherAndOpensBoxes) {
  enter("BagUIall/BagUIView");
  RoleData& data = RoleData::get();
  auto choose = [&](const char* name) {
    for (const NodePtr& icon : shown("ScrollView_cailiao")->children()) {
      icon->child("Image_baseMap")->tap();
      if (reads(name)) return;
    }
  };
  tapTab("Image_fragment_normal");
  const int fragments = data.amount(20010), lances = data.amount(10010);
  choose("苍骑长枪碎片");
  tap("Image_button02_normal");
  // Forty fragments make one lance.
  EXPECT_EQ(data.amount(20010), fragments - 40);
  EXPECT_EQ(data.amount(10010), lances + 1);
  tap("Button_OK");

  tapTab("Image_item_normal");
  const int boxes = data.amount(30036), crystals = data.amount(30005);
  choose("星辉礼盒");
  tap("Image_button02_normal");
  // The box gives one reward of the player's choice, so one has to be tapped before the box is
  // used. This one is ten crystals.
  tap(topWindow()->uimap.root->find("FileNode_item_003.FileNode_reward.Image_baseMap"));
  tap("Button_use");
  EXPECT_EQ(data.amount(30036), boxes - 1);
  EXPECT_EQ(data.amount(30005), crystals + 10);
}
