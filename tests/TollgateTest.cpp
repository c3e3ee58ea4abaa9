/*
 * Tests stages from the map to their rewards: a fight that is really played, sweeping, hidden
 * stages, the chest for a chapter's stars and the gold battlefield. Amounts are read before a tap
 * or set to a known value, and the difference afterwards must be exact. Where a tap leads to
 * another window, the test goes on in that one, so the order of taps matters.
 */
#include "app/Fight/FightLayer.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "game/RoleData.h"
#include "game/Tollgates.h"
#include "tests/Player.h"

namespace {

class Tollgate : public Player {
 protected:
  static RoleData& player() { return RoleData::get(); }
  // A stage without a record has 0 stars.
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
  ASSERT_EQ(stars(1104), 0);
  tap(point("ProjectNode_tollgate_Normal004"));
  const double power = player().player_info.number("power");
  tap("Button_challenge");
  tap("Button_autoFight");
  auto* battle = dynamic_cast<FightLayer*>(topWindow());
  ASSERT_TRUE(battle);
  // At most 250 seconds of play. The pointer is only compared here, as the window may be gone when
  // the loop ends.
  for (int i = 0; i < 1000 && topWindow() == battle; ++i) wait(0.25f);
  wait(0.5f);
  EXPECT_GT(stars(1104), 0);
  EXPECT_EQ(player().player_info.number("power"), power - 8);
  tap("Button_confirm");
  shown("Button_guanbianniu")->tap();  // to the list
  wait(0.5f);
  auto& list = dynamic_cast<ScrollView&>(*shown("ScrollView_tollgatePick"));
  // The fifth entry, after the fourth stage just won; it is scrolled into view before the tap.
  list.scrollTo(*list.children().at(4));
  tap(list.children().at(4).get());
  EXPECT_TRUE(reads("云雾索道"));
  tap("Button_challenge");
  EXPECT_TRUE(shown("Button_autoFight"));
}

TEST_F(Tollgate, SweepingTakesStaminaForStagesThatWereWon) {
  enter("TollgateUIall/Tollgate_tiaozhanUI 1104");
  tap("Button_sweep_one");
  EXPECT_TRUE(reads("通关后才能扫荡"));
  topWindow()->removeFromParent();

  openWindow("TollgateUIall/Tollgate_tiaozhanUI 301");
  wait(0.5f);
  // At 6 a time, 20 is enough for three sweeps of the ten asked for, and leaves 2, too little for
  // the fight further down.
  player().player_info.set("power", 20);
  const double gold = player().player_info.number("gold");
  tap("Button_sweep_ten");
  EXPECT_TRUE(reads("扫荡3次"));
  EXPECT_EQ(player().player_info.number("power"), 2);
  EXPECT_EQ(player().player_info.number("gold"), gold + 3 * Tollgates::stage(301).number("gold"));
  tap("Button_confirm");
  if (shown("Button_giveUp")) tap("Button_giveUp");  // an attacker may have come
  tap("Button_challenge");
  EXPECT_TRUE(reads("体力不足"));
  tap("Button_Y");
  EXPECT_EQ(topWindow()->name(), "BagUIall/BagUIView");
  EXPECT_TRUE(reads("清心草"));
  tap("Button_buyPower");
  EXPECT_EQ(topWindow()->name(), "StoreUIall/StoreUIView");
}

TEST_F(Tollgate, AClosedHiddenStageShowsItsLock) {
  enter("TollgateUIall/Tollgate_main");
  Node* point = shown("ProjectNode_tollgate_hide_01");
  ASSERT_TRUE(point);
  EXPECT_TRUE(point->child("Image_lightLock")->visible());
  // Locked or not, the stage must have an image set.
  EXPECT_FALSE(dynamic_cast<Picture&>(*point->child("Image_hideTollgate")).image().empty());
  EXPECT_TRUE(shown("ProjectNode_tollgate_hide_02"));
}

TEST_F(Tollgate, AllStarsOfAChapterOpenItsChestOnce) {
  enter("GeneralUIall/GeneralUIView_treasureChest");
  const double diamonds = player().player_info.number("diamond");
  Node* claim = shown("Button_get");
  // Two taps before time passes: the reward must come once, 50 and not 100.
  claim->tap();
  claim->tap();
  wait(0.5f);
  EXPECT_EQ(player().player_info.number("diamond"), diamonds + 50);
  topWindow()->removeFromParent();
  EXPECT_TRUE(shown("Image_got"));
  // From the first chapter to the twelfth, whose stars are still missing.
  for (int i = 0; i < 11; ++i) tap("Button_right");
  EXPECT_TRUE(reads("第十二章"));
  tap("Button_get");
  EXPECT_TRUE(reads("集齐18颗星后可领取"));
}

TEST_F(Tollgate, TheGoldBattlefieldPaysForDamage) {
  enter("DailyCopyUIall/DailyCopyUIView_goldBattle");
  tap("Button_quickChallenge");
  EXPECT_TRUE(reads("先完成一次挑战"));
  // A quick challenge pays a hundredth of the best damage so far: 1200000 gives 12000. Without a
  // best it was refused above.
  player().player_info.set("gold_best", 1200000);
  const double gold = player().player_info.number("gold");
  tap("Button_quickChallenge");
  EXPECT_EQ(player().player_info.number("gold"), gold + 12000);
  tap("Button_confirm");
  EXPECT_TRUE(reads("1/2"));
  tap("Button_rewardView");
  for (int step : {0, 1, 2}) {
    shown("ScrollView")->children().at(static_cast<size_t>(step))->child("Button_get")->tap();
    wait(0.5f);
    // The third reward is refused, so there is nothing to confirm after it.
    if (step < 2) tap("Button_OK");
  }
  EXPECT_TRUE(reads("累计伤害达到2000000后可领取"));
  EXPECT_EQ(player().player_info.number("gold"), gold + 12000 + 4000 + 8000);
}
