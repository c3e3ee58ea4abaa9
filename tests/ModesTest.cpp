/*
 * Plays the game's modes through their windows: a test opens one with a prepared player, taps
 * nodes by name, lets time pass with wait, and checks the texts shown, the amounts owned and which
 * window is on top. enter comes first, since it fills window, which leaveBattle and many checks
 * compare with. A fight runs through fightUntil, which stops at the mode's result, and then
 * leaveBattle, which closes it. The server's clock decides what is open, so tests that need
 * another day than the fixture's set it themselves.
 */
#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/ScrollView.h"
#include "game/Attackers.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Tower.h"
#include "tests/Player.h"

namespace {

class Modes : public Player {
 protected:
  // The clock is fixed so that no result hangs on the day the tests are run. A test may set it
  // again, before enter or while a window is open.
  Modes() { ServerTime::setNow("2026-01-30 15:00"); }  // a Friday

  // The mode is the end of the window's path: "_Tower" opens StrategyUIView_Tower, and an empty
  // one opens the hub itself. The records are changed between start and openWindow, so the window
  // already finds the new level and fight settings.
  void enter(const std::string& mode) {
    start("MainUIView");
    for (Record& servant : RoleData::get().servants) servant.set("level", 70);  // to win the fights
    player().set("level", 42);
    player().set("fight_auto", 1);
    player().set("fight_pace", 16);  // battles are over soon
    openWindow("StrategyUIall/StrategyUIView" + mode);
    // The window gets half a second to open before it is remembered as the one to come back to.
    wait(0.5f);
    window = topWindow();
  }

  // Fights until the mode's own result shows.
  void fightUntil(const std::string& result) {
    // The battle must already be on top here. The ASSERT below leaves only this function, so the
    // calling test still goes on after a failure.
    UILayer* battle = topWindow();
    ASSERT_TRUE(shown("Button_pause"));
    // The bound keeps a battle without a result from hanging the test: 4000 steps of 0.25 seconds
    // are 1000 seconds of game time, after which the check below fails.
    for (int i = 0; i < 4000 && !shown(result); ++i) {
      wait(0.25f);
      // Tapped only once another window has come over the battle, so a fight that ends without the
      // wanted result is taken up again.
      if (topWindow() != battle && shown("Button_again")) tap("Button_again");
    }
    ASSERT_TRUE(shown(result));
    wait(0.5f);  // it opens
  }

  // Expects the very same window object as before the fight, not a new one of the same kind.
  void leaveBattle() {
    tap("Button_confirm");
    wait(0.5f);
    EXPECT_EQ(topWindow(), window);
  }

  static Record& player() { return RoleData::get().player_info; }
  static int amount(int item) { return RoleData::get().amount(item); }

  // Not set until enter has run, and not owned here. A test that opens a further mode by hand has
  // to set it again.
  UILayer* window;
};

// Item numbers as RoleData counts them. Most checks compare with an amount read shortly before, so
// what the player owns at the start does not matter.
constexpr int crown = 39910, stone = 30007, trophy = 39912, compass = 30040;

}  // namespace

TEST_F(Modes, EveryCardCanBeReachedAndOpensFromItsLevelOn) {
  // The player has level 42 here, too low for the last card, which asks for 60.
  enter("");
  auto& strip = window->uimap.at<ScrollView>("ScrollView");
  ASSERT_EQ(strip.children().size(), 9u);

  // 1 is the far end of the strip and 0 its beginning.
  strip.scrollTo(1);
  Node& kingWar = *strip.children()[8]->find("Button");
  // The right edge of the last card's button must lie within the display, or scrolling to the end
  // would not be enough to reach it.
  EXPECT_LE(kingWar.placeInScene().x0 + kingWar.size().width, Stage::get().size().width);
  tap(&kingWar);
  EXPECT_TRUE(reads("开启等级：60"));
  EXPECT_EQ(topWindow(), window);
  // The level rises while the hub is open, so the cover has to go without the window being opened
  // again.
  player().set("level", 60);
  wait(0.1f);
  EXPECT_FALSE(strip.children()[8]->find("Image_cover")->visible());

  strip.scrollTo(0);
  tap(strip.children()[2]->find("Button"));
  EXPECT_TRUE(shown("Node_Tower_style"));
}

TEST_F(Modes, TheTowerIsClimbedEndedAndSweptOnTheNextDay) {
  enter("_Tower");
  int crowns = amount(crown);
  // Nothing can be swept yet, as only floors passed before can be. Below, the seventh node is
  // refused because earlier floors are still to be passed, while the fifth starts a fight.
  tap("Button_wipe");
  EXPECT_TRUE(reads("只能扫荡曾经通过的楼层"));
  tap("ProjectNode_tollgate_07");
  EXPECT_TRUE(reads("请先通过前面的关卡"));
  tap("ProjectNode_tollgate_05");
  fightUntil("Text_goldCoin_N");
  EXPECT_EQ(amount(crown), crowns + 4);
  leaveBattle();

  tap("Button_reward");
  tap("Button_yes");
  tap("ProjectNode_box_03");
  EXPECT_TRUE(reads("VIP8可开启"));
  // Read anew, because the fight has already added four.
  crowns = amount(crown);
  tap("ProjectNode_box_02");
  EXPECT_GT(amount(crown), crowns);
  tap("Button_confirm");
  // With today's reward taken, the next floor stays shut: no battle opens and only the message
  // comes.
  tap("ProjectNode_tollgate_06");
  EXPECT_EQ(topWindow(), window);
  EXPECT_TRUE(reads("今日奖励已领取"));

  ServerTime::setNow("2026-01-31 05:01");
  wait(5);  // the message goes
  EXPECT_FALSE(reads("今日奖励已领取"));
  crowns = amount(crown);
  tap("CheckBox_towerSwitch");
  tap("ProjectNode_tollgate_01");
  ASSERT_TRUE(waitFor("Text_goldCoin_N"));
  EXPECT_EQ(amount(crown), crowns + 2);  // twice as many, for stronger foes
  leaveBattle();
  crowns = amount(crown);
  tap("Button_wipe");
  EXPECT_TRUE(reads("扫荡中"));
  tap("Text_currentLevel_N");  // straight to the end
  EXPECT_GT(amount(crown), crowns);
  tap("Button_confirm");
  EXPECT_EQ(Tower::floor(), 37);

  tap("Button_back");
  EXPECT_FALSE(shown("Node_Tower_style"));
}

TEST_F(Modes, RunesAreWonOneAfterTheOtherAndSweptOnceTheyAreKnown) {
  enter("_SpaceCrack");
  // The first sweep brings one stone, so the other eight of the nine at the end come from the
  // three further sweeps and the fight on the last rune.
  const int stones = amount(stone);
  tap("Image_baseMap_fuwen_02");
  EXPECT_TRUE(reads("今日已三星通过该关卡"));
  // This rune offers no fight, only the sweep.
  tap("Image_baseMap_fuwen_04");
  EXPECT_FALSE(shown("Button_fight"));
  tap("Button_grind");
  EXPECT_EQ(amount(stone), stones + 1);
  tap("Button_confirm");
  for (const char* stage : {"5", "6", "7"}) {
    tap("Image_baseMap_fuwen_0" + std::string(stage));
    tap("Button_grind");
    tap("Button_confirm");
  }
  tap("Image_baseMap_fuwen_08");
  tap("Button_fight");
  fightUntil("FileNode_drop_01");
  EXPECT_EQ(amount(stone), stones + 9);
}

TEST_F(Modes, AttackersCostMagicDiamondsAndBringScoresWithRewards) {
  enter("_Assault");
  tap("Button_case_01_publish");
  EXPECT_FALSE(shown("Button_case_01_publish"));
  tap("CheckBox_publishAttacker");
  int trophies = amount(trophy);
  tap("Button_roll");  // a weak one
  EXPECT_GT(amount(trophy), trophies);
  EXPECT_EQ(player().whole("magic_diamonds"), 2);
  tap("Button_confirm");
  EXPECT_FALSE(shown("Button_roll"));

  // With none left, the challenge asks for diamonds instead. The question is then removed
  // unanswered, so nothing is bought.
  player().set("magic_diamonds", 0.0);
  tap("Button_challenge");
  EXPECT_TRUE(reads("花费" + std::to_string(Attackers::diamondPrice) + "钻石"));
  topWindow()->removeFromParent();

  tap("Button_reward");
  int runes = amount(30039);
  tap("Button_get");
  EXPECT_EQ(amount(30039), runes + 8);
}

TEST_F(Modes, BossesAreOpenOnTheirDays) {
  ServerTime::setNow("2026-01-31 15:00");  // a Saturday
  enter("_BossBattle");
  EXPECT_TRUE(shown("Node_unOpen"));
  tap("Button_fight");
  EXPECT_EQ(topWindow(), window);

  // The window stays open while the clock goes back to a day with a boss. Button_right then leads
  // to one that can be fought, twice before the fight and once after it.
  ServerTime::setNow("2026-01-30 15:00");
  tap("Button_right");
  EXPECT_FALSE(shown("Node_unOpen"));
  EXPECT_TRUE(reads("剩余挑战次数：2"));
  tap("Button_fight");
  fightUntil("Text_damage_N");
  leaveBattle();
  EXPECT_TRUE(reads("剩余挑战次数：1"));
}

TEST_F(Modes, TheMeleeChangesTheScoreAndKeepsItsFights) {
  enter("_Daluandou");
  int score = player().whole("melee");
  tap("Button_searchOpponent");
  EXPECT_TRUE(reads("发现了一只野生的"));
  // fightUntil wants the pause button at once, so the battle needs this time to open.
  wait(1.5f);
  fightUntil("Text_fightScore");
  EXPECT_NE(player().whole("melee"), score);
  // window is still the melee's own window beneath the result, and its text names the opponent.
  // The record's first row must carry that name, so the latest fight stands on top.
  std::string opponent = window->uimap.at<Label>("Text_searchResult").text();
  leaveBattle();
  tap("Button_fightRecord");
  auto& latest =
      dynamic_cast<Label&>(*topWindow()->uimap.at("ScrollView_record").children()[0]->find("Text_name_N"));
  EXPECT_NE(opponent.find(latest.text()), std::string::npos);
}

TEST_F(Modes, AnInvadingBossIsChosenFoughtAndDicedFor) {
  ServerTime::setNow("2026-03-03 12:00");
  enter("_Invade");
  tap("Button_signUp");
  EXPECT_TRUE(shown("ScrollView_teamList"));
  tap("Button_fight");
  // Finds the row's box anew on each call, so it holds no node that a refilled list might have
  // dropped.
  auto chosen = [this](int row) {
    Node& list = window->uimap.at("ScrollView_waitingList");
    return dynamic_cast<CheckBox&>(*list.children()[row]->find("CheckBox_select_01")).selected();
  };
  EXPECT_TRUE(chosen(1));  // who has come last
  tap(window->uimap.at("ScrollView_waitingList").children()[2]->find("CheckBox_select_01"));
  // Only one boss can be chosen: ticking the third row clears the second. The third has not come
  // yet, so the challenge is refused until the second is ticked again.
  EXPECT_TRUE(chosen(2) && !chosen(1));
  tap("Button_challenge");
  EXPECT_TRUE(reads("首领尚未到来"));

  tap(window->uimap.at("ScrollView_waitingList").children()[1]->find("CheckBox_select_01"));
  tap("Button_challenge");
  fightUntil("Text_fightPoint_N");
  leaveBattle();
  tap("Button_damageRank");
  EXPECT_TRUE(reads("星野遥"));
}

TEST_F(Modes, ALabyrinthIsLeftTakenUpAgainAndWalkedToItsEnd) {
  enter("_Labyrinth_select");
  RoleData::get().gain(30030, 100);
  RoleData::get().gain(39905, 500);
  tap("ProjectNode_labyrinth_02.Button_select");
  const double diamonds = player().number("diamond");
  // The first tap asks and Button_YES pays five diamonds. The second only says that the way is
  // already shown, so the sum stays at five and not ten.
  tap("Button_divination");
  tap("Button_YES");
  tap("Button_divination");
  EXPECT_TRUE(reads("正确的路已经显现"));
  EXPECT_EQ(player().number("diamond"), diamonds - 5);
  tap("Button_back");
  wait(0.5f);

  tap("ProjectNode_labyrinth_02.Button_continue");
  // The way paid for is still marked after leaving and coming back: one button is opaque and two
  // are faded. The sum, 435, holds whichever of the three is right.
  EXPECT_EQ(static_cast<int>(shown("Button_F")->opacity()) + static_cast<int>(shown("Button_L")->opacity()) +
                static_cast<int>(shown("Button_R")->opacity()),
            255 + 90 + 90);
  tap("CheckBox_auto");
  ASSERT_TRUE(waitFor("Button_OK"));  // chests have opened by themselves
  EXPECT_TRUE(reads("您找到了迷宫的出口！"));
  tap("Button_OK");
  wait(0.5f);
  EXPECT_EQ(topWindow(), window);
  EXPECT_TRUE(reads("后开启"));

  // Takes away all that is owned of this item, so the automatic walk runs into the lack of it.
  // Once the hint is closed, three seconds must pass without it coming back.
  RoleData::get().gain(30030, -amount(30030));
  tap("ProjectNode_labyrinth_01.Button_select");
  const UILayer* labyrinth = topWindow();
  tap("CheckBox_auto");
  ASSERT_TRUE(waitFor("获取途径", 5) || reads("获取途径"));
  back();
  wait(3);
  EXPECT_EQ(topWindow(), labyrinth);  // what is missing is told once
}

TEST_F(Modes, TheKingWarShowsItsPlayersAndTheirFights) {
  ServerTime::setNow("2026-03-06 21:00");  // after the first stage's final
  enter("");
  // Set after enter, which puts the level at 42. The mode is opened over the hub, so window is
  // replaced by hand below.
  player().set("level", 60);
  openWindow("StrategyUIall/StrategyUIView_KingWar_01");
  wait(0.5f);
  window = topWindow();
  tap("Image_player_A_01");
  EXPECT_TRUE(shown("ProjectNode_servant_01"));
  topWindow()->removeFromParent();
  tap("Button_video_B01_B02");
  // The fight opened must be that of the player whose button was tapped, so both windows have to
  // show the same name.
  const std::string name = topWindow()->uimap.at<Label>("Text_player_01_name_N").text();
  EXPECT_EQ(name, window->uimap.at<Label>("Text_player_B_01_name_N").text());
  tap("FileNode_war_02");
  tap("Button_confirm");
  EXPECT_TRUE(shown("Button_pause"));
}

TEST_F(Modes, AtTheWeekendTheHubLeadsToTheKingWarsFinal) {
  // A Sunday, on which the hub's last card leads to the final.
  ServerTime::setNow("2026-03-08 21:00");
  enter("");
  player().set("level", 60);
  wait(0.1f);
  auto& strip = topWindow()->uimap.at<ScrollView>("ScrollView");
  strip.scrollTo(1);
  tap(strip.children()[8]->find("Button"));
  tap("Button_historyWinner");
  tap("Button_checkInfo");
  EXPECT_TRUE(shown("ProjectNode_servant_01"));
}

TEST_F(Modes, BetsAndBoxesTakeWhatTheyCost) {
  ServerTime::setNow("2026-03-04 10:00");
  enter("_KingWar_bet");
  double diamonds = player().number("diamond");
  tap("Button_bet");
  tap("Button_plus");
  tap("Button_confirm");
  EXPECT_EQ(player().number("diamond"), diamonds - 150);

  openWindow("StrategyUIall/StrategyUIView_Remains_openBox");
  wait(0.5f);
  // Gains just the difference, so exactly 600 are owned whatever there was before, and opening the
  // box uses them up.
  RoleData::get().gain(compass, 600 - amount(compass));
  Node& blue = topWindow()->uimap.at("FileNode_blue");
  tap(blue.find("Button_open"));
  EXPECT_EQ(amount(compass), 0);
  EXPECT_TRUE(blue.find("Button_ok")->visible());
  tap(blue.find("Button_ok"));
  tap(blue.find("Button_open"));
  EXPECT_TRUE(shown("ScrollView_ItemEarn") || reads("获取"));
}

TEST_F(Modes, BetsAreTakenAlsoAfterTheAccountHasChanged) {
  ServerTime::setNow("2026-03-04 10:00");
  enter("_KingWar_bet");
  EXPECT_TRUE(shown("Button_bet"));
  app->restart();  // which reads all tables anew
  wait(0.1f);
  // Opened directly, as enter would call start a second time. window is not used after the
  // restart.
  openWindow("StrategyUIall/StrategyUIView_KingWar_bet");
  EXPECT_TRUE(shown("Button_bet"));
}
