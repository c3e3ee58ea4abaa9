/*
 * Plays through the event windows as a player would: recharging, exchanges, daily gifts, the dial,
 * the month card, the fund, stage resets and single claims. Each test opens its window by name,
 * taps buttons and compares the player's stored diamonds and items before and after. Many claims
 * are tapped twice with no wait between, so a reward has to be booked at the first tap and not
 * when the window next refreshes.
 */
#include "app/shared/Windows.h"
#include "game/RoleData.h"
#include "game/Tollgates.h"
#include "tests/Player.h"

namespace {

class Events : public Player {
 protected:
  // Rows may lie beyond what their list shows.
  void choose(const char* list, size_t row) {
    // Taps the row's node itself and not a spot on the screen, which is why a row scrolled out of
    // sight still works. A row that doesn't exist throws.
    shown(list)->children().at(row)->child("")->tap();
    wait(0.5f);
  }
  static Node& inRow(size_t row, const char* name) {
    return *shown("ScrollView_list")->children().at(row)->find(name);
  }

  static RoleData& player() { return RoleData::get(); }
  static double diamonds() { return player().player_info.number("diamond"); }
};

}  // namespace

TEST_F(Events, RechargingRaisesTheVipLevelAndReachesGoals) {
  enter("ActivityUI/ActivityUIView 20");
  EXPECT_FALSE(inRow(0, "Button_get").visible());
  inRow(0, "Button_pay").tap();
  wait(0.5f);
  // Starting from zero makes the sum after the purchase exact, and shows that a refused dialog
  // leaves it at 0.
  player().player_info.set("diamond", 0);
  choose("ScrollView", 5);
  tap("Button_NO");
  EXPECT_EQ(diamonds(), 0);
  choose("ScrollView", 5);
  tap("Button_YES");
  EXPECT_EQ(diamonds(), 3280 + 680);
  EXPECT_TRUE(reads("升级至VIP6"));
  tap("Button_confirm");
  tap("Button_X");

  int owned = player().amount(30005);
  Node& claim = inRow(0, "Button_get");
  EXPECT_TRUE(claim.visible());
  claim.tap();
  claim.tap();
  EXPECT_EQ(player().amount(30005), owned + 1);
  wait(0.1f);
  EXPECT_TRUE(inRow(0, "Image_got").visible());
}

TEST_F(Events, ExchangesEndWithTheirTimesOrThePlayersDiamonds) {
  enter("ActivityUI/ActivityUIView 19");
  player().player_info.set("diamond", 128);
  int owned = player().amount(30007);
  // 128 pays for two: 128 - 54 = 74, 74 - 54 = 20, and 20 is too little for the third. The 40
  // items gained are thus 20 for each exchange.
  for (int i = 0; i < 3; ++i) inRow(1, "Button_conversion").tap();  // 54 each
  wait(0.5f);
  EXPECT_TRUE(reads("钻石不足"));
  EXPECT_EQ(diamonds(), 20);
  EXPECT_EQ(player().amount(30007), owned + 40);

  player().player_info.set("diamond", 1000);
  // Diamonds would now suffice for all three, but two exchanges were used above and the offer ends
  // at three, so one more goes through.
  for (int i = 0; i < 3; ++i) inRow(1, "Button_conversion").tap();
  EXPECT_EQ(diamonds(), 1000 - 54);
}

TEST_F(Events, TheSevenDaysGiveOnceAndNotBeforeTheirDay) {
  enter("SevenDayUIall/SevenDayUIView");
  int owned = player().amount(30001);
  Node* claim = shown("Button_get_02");
  claim->tap();
  claim->tap();
  wait(0.5f);
  EXPECT_EQ(player().amount(30001), owned + 10);
  while (shown("Button_OK")) tap("Button_OK");

  owned = player().amount(30002);
  // The second day hasn't come yet, so its claim must leave the amount as it was.
  tap("CheckBox_day_02");
  tap("Button_get_02");
  EXPECT_EQ(player().amount(30002), owned);

  tap("CheckBox_halfReward");
  EXPECT_FALSE(shown("Button_buy"));
  tap("CheckBox_day_01");
  double before = diamonds();
  tap("Button_buy");
  EXPECT_EQ(diamonds(), before - 10);
}

TEST_F(Events, TheDialTurnsOnceForFreeAndGivesAtOnce) {
  enter("GeneralUIall/GenaralUIView_dial");
  // The prize is drawn by luck and may be gold, an item or diamonds, so all of them are added into
  // one number that any prize raises.
  auto worth = [] {
    double sum = player().player_info.number("gold");
    for (const Record& item : player().items) sum += item.number("amount");
    return sum + diamonds();
  };
  double before = worth();
  Node* one = shown("Button_one");
  one->tap();
  one->tap();  // while the wheel turns
  double after = worth();
  EXPECT_GT(after, before);
  // The prize is booked already, but its dialog waits for the wheel to stop. The sum must not
  // change again when it does.
  EXPECT_FALSE(shown("Button_OK"));
  wait(4);
  EXPECT_EQ(worth(), after);
  tap("Button_OK");
  player().player_info.set("diamond", 49);
  tap("Button_one");
  EXPECT_TRUE(reads("钻石不足"));
}

TEST_F(Events, AMonthCardPaysEveryDayOnceItIsBought) {
  enter("ActivityUI/ActivityUIView");
  choose("ScrollView_activity", 1);
  EXPECT_FALSE(shown("Button_get_vip"));
  tap("Button_buy_vip");
  tap("Button_YES");
  // Read after the purchase, so that the difference is the daily payment alone, paid once for two
  // taps.
  double before = diamonds();
  Node* claim = shown("Button_get_vip");
  claim->tap();
  claim->tap();
  EXPECT_EQ(diamonds(), before + 100);
}

TEST_F(Events, TheFundTakesNoDiamondsBeforeItHasAsked) {
  enter("ActivityUI/ActivityUIView 7");
  const double before = diamonds();
  tap("Button_buy");
  EXPECT_EQ(diamonds(), before);
  tap("Button_YES");
  EXPECT_EQ(diamonds(), before - 1000);
}

TEST_F(Events, AResetGivesTheHiddenStagesBack) {
  enter("ActivityUI/ActivityUIView 17");
  tap("Button_reset");
  // A reset is refused while the hidden stage still has tries left.
  EXPECT_TRUE(reads("还没有用完"));
  const Record& hidden = *Tollgates::ofChapter(1).back();
  ASSERT_TRUE(Tollgates::isHidden(hidden));
  // Uses up all the day's tries in one call, which is what the reset asks for.
  Tollgates::win(hidden, 3, hidden.whole("tries"));
  ASSERT_EQ(Tollgates::triesLeft(hidden), 0);
  tap("Button_reset");
  EXPECT_EQ(Tollgates::triesLeft(hidden), hidden.whole("tries"));
  EXPECT_FALSE(shown("Button_reset"));
  EXPECT_TRUE(reads("已重置"));
}

TEST_F(Events, TheSpotOfAClaimTellsWhatIsMissing) {
  enter("ActivityUI/ActivityUIView 8");
  // The level is changed in the data behind the open window, which has to notice by itself within
  // the short wait.
  player().vip_info.set("vip_level", 0);
  wait(0.1f);
  EXPECT_TRUE(reads("您还不是VIP"));
  EXPECT_FALSE(shown("Button_get"));
  player().vip_info.set("vip_level", 1);
  wait(0.1f);
  tap("Button_get");
  tap("Button_OK");
  EXPECT_TRUE(shown("Image_got"));

  openWindow("ActivityUI/ActivityUIView 5");
  wait(0.5f);
  EXPECT_FALSE(shown("Button_get"));
  tap("Button_share");
  wait(0.1f);
  EXPECT_FALSE(shown("Button_share"));
  tap("Button_get");
  tap("Button_OK");
  EXPECT_TRUE(shown("Image_got"));
}
