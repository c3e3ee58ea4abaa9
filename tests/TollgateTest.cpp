#include "app/Fight/FightLayer.h"
#include "app/shared/Windows.h"
#include "engine/nodes/ScrollView.h"
#include "game/RoleData.h"
#include "tests/Player.h"

namespace {

class Tollgate : public Player {
 protected:
  void enter(const std::string& window) {
    start("MainUIView");
    openWindow(window);
    wait(0.5f);
  }
  static RoleData& player() { return RoleData::get(); }
  static int stars(int stage) {
    for (const Record& known : player().tollgates) {
      if (known.whole("id") == stage) return known.whole("stars");
    }
    return 0;
  }
  Node* point(const char* name) { return shown(name)->child("Image_slot"); }
};

}  // namespace

TEST_F(Tollgate, AVictoryOpensTheNextStage) {
  enter("TollgateUIall/Tollgate_main");
  ASSERT_EQ(stars(305), 0);
  tap(point("ProjectNode_tollgate_Normal005"));
  const double power = player().player_info.number("power");
  player().lineup().set("place3", 6001);
  tap("Button_challenge");
  tap("Button_autoFight");
  auto* battle = dynamic_cast<FightLayer*>(topWindow());
  ASSERT_TRUE(battle);
  for (int i = 0; i < 1000 && topWindow() == battle; ++i) wait(0.25f);
  wait(0.5f);
  EXPECT_GT(stars(305), 0);
  EXPECT_EQ(player().player_info.number("power"), power - 8);
  tap("Button_confirm");
  shown("Button_guanbianniu")->tap();  // to the list
  wait(0.5f);
  auto& list = dynamic_cast<ScrollView&>(*shown("ScrollView_tollgatePick"));
  list.scrollTo(1);
  tap(list.children().at(5).get());
  EXPECT_TRUE(reads("雪后的王座"));
  tap("Button_challenge");
  EXPECT_TRUE(shown("Button_autoFight"));
}

TEST_F(Tollgate, SweepingTakesThreeStarsAndStamina) {
  enter("TollgateUIall/Tollgate_tiaozhanUI 304");
  tap("Button_sweep_one");
  EXPECT_TRUE(reads("三星通关后才能扫荡"));
  topWindow()->removeFromParent();

  openWindow("TollgateUIall/Tollgate_tiaozhanUI 301");
  wait(0.5f);
  player().player_info.set("power", 20);
  const int potions = player().amount(30001);
  tap("Button_sweep_ten");
  EXPECT_TRUE(reads("扫荡2次"));
  EXPECT_EQ(player().player_info.number("power"), 4);
  EXPECT_EQ(player().amount(30001), potions + 2);
  tap("Button_confirm");
  tap("Button_challenge");
  EXPECT_TRUE(reads("体力不足"));
}

TEST_F(Tollgate, AllStarsOfAChapterOpenItsChestOnce) {
  enter("GeneralUIall/GeneralUIView_treasureChest");
  const double diamonds = player().player_info.number("diamond");
  Node* claim = shown("Button_get");
  claim->tap();
  claim->tap();
  wait(0.5f);
  EXPECT_EQ(player().player_info.number("diamond"), diamonds + 50);
  topWindow()->removeFromParent();
  EXPECT_TRUE(shown("Image_got"));
  tap("Button_right");
  tap("Button_right");
  tap("Button_get");
  EXPECT_TRUE(reads("集齐18颗星后可领取"));
}

TEST_F(Tollgate, TheGoldBattlefieldPaysForDamage) {
  enter("DailyCopyUIall/DailyCopyUIView_goldBattle");
  tap("Button_quickChallenge");
  EXPECT_TRUE(reads("先完成一次挑战"));
  player().player_info.set("gold_best", 60000);
  const double gold = player().player_info.number("gold");
  tap("Button_quickChallenge");
  EXPECT_EQ(player().player_info.number("gold"), gold + 6000);
  tap("Button_confirm");
  EXPECT_TRUE(reads("1/2"));
  tap("Button_rewardView");
  for (int step : {0, 1, 2}) {
    shown("ScrollView")->children().at(static_cast<size_t>(step))->child("Button_get")->tap();
    wait(0.5f);
    if (step < 2) tap("Button_OK");
  }
  EXPECT_TRUE(reads("累计伤害达到100000后可领取"));
  EXPECT_EQ(player().player_info.number("gold"), gold + 6000 + 4000 + 8000);
}
