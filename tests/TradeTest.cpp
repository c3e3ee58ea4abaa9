/*
 * Checks what changes hands in the store, at the gold hand and at the daily sign-in. The purchases
 * set the purse to a known amount, tap through the windows and compare what is left. A further try
 * then shows that a sold-out shelf, too small a purse or a second claim on the same day is turned
 * down.
 */
#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "game/RoleData.h"
#include "game/Stores.h"
#include "tests/Player.h"

namespace {

class Trade : public Player {
 protected:
  void tapCell(const char* cell) { tap(shown(cell)->child("Image_change")); }

  static RoleData& player() { return RoleData::get(); }
};

}  // namespace

TEST_F(Trade, GoodsCostWhatTheStoreSaysAndRunOut) {
  enter("StoreUIall/StoreUIView");
  // Six at once, as many as the day allows, with 1000 gold over to tell an exact price from an
  // emptied purse.
  const int price = 6 * Stores::worth(30010), owned = player().amount(30010);
  player().player_info.set("gold", price + 1000);
  tapCell("ProjectNode_001");  // stamina, six times a day for VIP 5
  tap("Button_plus_0");
  EXPECT_TRUE(reads(std::to_string(price)));
  tap("Button_buy");
  EXPECT_EQ(player().amount(30010), owned + 6);
  EXPECT_EQ(player().player_info.number("gold"), 1000);
  tap("Button_OK");

  tapCell("ProjectNode_001");
  // Sold out for the day: the window has no button to buy.
  EXPECT_FALSE(shown("Button_buy"));
  player().player_info.set("gold", 0);
  tapCell("ProjectNode_002");
  tap("Button_buy");
  EXPECT_TRUE(reads("金币不足"));
}

TEST_F(Trade, AStoreFollowsThePlayerAndItsDay) {
  enter("StoreUIall/StoreUIView CheckBox_associationStore_0");
  player().vip_info.set("vip_level", 0);
  wait(0.1f);
  EXPECT_TRUE(reads("VIP1可购买"));
  EXPECT_TRUE(reads("今日剩余次数：5/5"));
  tap("Button_refresh");
  EXPECT_TRUE(reads("今日剩余次数：4/5"));
  // The refresh already used still counts: 17 a day at this level less 1 makes 16.
  player().vip_info.set("vip_level", 6);
  wait(0.1f);
  EXPECT_FALSE(reads("可购买"));
  EXPECT_TRUE(reads("今日剩余次数：16/17"));
}

TEST_F(Trade, TheWayToAnItemEndsAtItsShelf) {
  enter("ItemEarn 26012");
  tap(shown("ScrollView")->children().at(1)->find("Image_guanqiakuang"));
  EXPECT_TRUE(dynamic_cast<CheckBox&>(*shown("CheckBox_servant")).selected());
}

TEST_F(Trade, TheGoldHandTurnsDiamondsIntoGoldWhileTheyLast) {
  enter("GeneralUIall/GeneralUIView_goldHand");
  // Ten turns at 20 each leave 30. That would still pay for a single turn, yet the second tap on
  // ten must give no gold at all.
  player().player_info.set("diamond", 230);
  double gold = player().player_info.number("gold");
  tap("Button_ten");
  EXPECT_EQ(player().player_info.number("diamond"), 30);
  EXPECT_GE(player().player_info.number("gold"), gold + 10 * 20000);
  gold = player().player_info.number("gold");
  tap("Button_ten");
  EXPECT_TRUE(reads("钻石不足"));
  EXPECT_EQ(player().player_info.number("gold"), gold);
}

TEST_F(Trade, ADayIsSignedOnce) {
  enter("ActivityUI/ActivityUIView");
  // Gold, diamonds and items added up, so the test need not know which of them the day brings.
  auto worth = [&] {
    double sum = player().player_info.number("gold") + player().player_info.number("diamond");
    for (const Record& item : player().items) sum += item.number("amount");
    return sum;
  };
  double before = worth();
  Node* claim = shown("Button_get");
  claim->tap();
  double after = worth();
  EXPECT_GT(after, before);
  claim->tap();
  EXPECT_EQ(worth(), after);
}
