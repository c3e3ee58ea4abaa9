#include "app/shared/Windows.h"
#include "game/RoleData.h"
#include "tests/Player.h"

namespace {

class Trade : public Player {
 protected:
  void enter(const char* window) {
    start("MainUIView");
    openWindow(window);
    wait(0.5f);
  }
  void tapCell(const char* cell) { tap(shown(cell)->child("Image_change")); }

  static RoleData& player() { return RoleData::get(); }
};

}  // namespace

TEST_F(Trade, GoodsCostWhatTheStoreSaysAndRunOut) {
  enter("StoreUIall/StoreUIView");
  player().player_info.set("gold", 16000);
  int owned = player().amount(30001);
  tapCell("ProjectNode_001");  // 20 at a time for 3000 gold, five times a day
  tap("Button_plus_0");
  EXPECT_TRUE(reads("15000"));
  tap("Button_buy");
  EXPECT_EQ(player().amount(30001), owned + 100);
  EXPECT_EQ(player().player_info.number("gold"), 1000);
  tap("Button_OK");

  tapCell("ProjectNode_001");
  EXPECT_FALSE(shown("Button_buy"));
  tapCell("ProjectNode_002");
  tap("Button_buy");
  EXPECT_TRUE(reads("金币不足"));
  EXPECT_EQ(player().player_info.number("gold"), 1000);
}

TEST_F(Trade, ARefreshBringsOtherGoodsForAKey) {
  enter("StoreUIall/StoreUIView");
  int keys = player().amount(30029);
  ASSERT_TRUE(reads("初级经验药水"));
  tap("Button_refresh");
  EXPECT_FALSE(reads("初级经验药水"));
  EXPECT_EQ(player().amount(30029), keys - 1);
}

TEST_F(Trade, TheGoldHandTurnsDiamondsIntoGoldWhileTheyLast) {
  enter("GeneralUIall/GeneralUIView_goldHand");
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
