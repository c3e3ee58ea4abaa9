/*
 * Plays the map of the seven sites at a set time of day: opening hours, levels, teams, searches
 * and the meteors in the background. SetUp brings the player to the city with no site selected and
 * no team out, then a test opens the map with enter and taps sites by their index. What the window
 * shows is compared with RemainsData, which the tests also change directly. That data and the
 * server's clock are shared by the whole program, hence the resetting around each test.
 */
#include <set>

#include "app/shared/Windows.h"
#include "engine/Scheduler.h"
#include "engine/nodes/ScrollView.h"
#include "game/KqEventCenter.h"
#include "game/RemainsData.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/StrategyData.h"
#include "tests/Player.h"

namespace {

class Remains : public Player {
 protected:
  void SetUp() override {
    start("MainUIView");
    RoleData::get().player_info.set("level", 42);
    RemainsData& data = RemainsData::get();
    data.clearSelectedInfo();
    for (int site = 101; site <= 107; ++site) data.withdrawTeam(site);
  }
  // The clock is global, so a test's set time would otherwise last into the next one.
  void TearDown() override { ServerTime::setNow(std::time(nullptr)); }

  // Hides the enter of Player, which takes a window's name. Noon lies within the opening hours, so
  // tests that do not care about the time can leave it out.
  void enter(const char* clock = "2026-01-31 12:00") {
    ServerTime::setNow(clock);
    openWindow("StrategyUIall/StrategyUIView_Remains");
    wait(0.5f);
  }
  // Takes 1 to 7, while RemainsData's team calls take the full id: index 2 is site 102.
  Node* site(int index) { return topWindow()->uimap["FileNode_remains_10" + std::to_string(index)]; }
  void tapSite(int index) { tap(site(index)->children().back().get()); }
  bool marked(int index) { return site(index)->find("TX_remains_occupy")->visible(); }
  // The window of a site offers one button or the other, depending on whether a team is there.
  bool detailShown() { return shown("Button_safeExplore") || shown("Button_leave"); }
};

}  // namespace

TEST_F(Remains, TheDayClosesAtNineInTheEvening) {
  enter("2026-01-31 20:00");
  // A second may pass while the window opens, so both texts are right.
  EXPECT_TRUE(reads("结束倒计时：01:00:00") || reads("结束倒计时：00:59:59"));
  tap("Button_back");

  enter("2026-01-31 20:59");
  // 61 steps of one second lead from 20:59 past 21:00, where the countdown must stop at zero.
  for (int i = 0; i < 61; ++i) Scheduler::main().advance(1);
  EXPECT_TRUE(reads("结束倒计时：00:00:00"));
  tapSite(2);
  EXPECT_TRUE(reads("每天9:00-21:00开放"));
  EXPECT_FALSE(detailShown());
  tap("Button_back");

  enter("2026-01-31 23:10");
  EXPECT_TRUE(reads("结束倒计时：00:00:00"));
  // Even a site that holds a team does not open after closing time.
  RemainsData::get().sendTeam(102);
  tapSite(2);
  EXPECT_FALSE(detailShown());
}

TEST_F(Remains, PlundersLeftNeverFallBelowZero) {
  // With 7 of 5 attempts used the window must say 0/5, not -2/5.
  for (auto [used, text] :
       {std::pair{0, "有效挑战次数：5/5"}, {5, "有效挑战次数：0/5"}, {7, "有效挑战次数：0/5"}}) {
    RemainsData::get().rob_times = used;
    enter();
    EXPECT_TRUE(reads(text)) << used;
    tap("Button_back");
  }
}

TEST_F(Remains, SitesOpenAtTheirLevel) {
  enter();  // the fifth site opens at the player's level, the sixth later
  // The fifth and sixth sites lie further along the list, so it is scrolled to its end before they
  // are tapped.
  topWindow()->uimap.at<ScrollView>("ScrollView_list").scrollTo(1);
  EXPECT_FALSE(site(5)->find("Sprite_blackLucency")->visible());
  EXPECT_TRUE(site(6)->find("Sprite_blackLucency")->visible());
  tapSite(6);
  EXPECT_TRUE(reads("等级不足"));
  // A refused tap must not leave the site selected, or the map would open with it next time.
  EXPECT_EQ(RemainsData::get().selected_id, 0);
  tapSite(5);
  EXPECT_TRUE(detailShown());
  EXPECT_EQ(RemainsData::get().selected_id, 5);
}

TEST_F(Remains, TeamsGoOutAndComeBack) {
  enter();
  tapSite(2);
  tap("Button_safeExplore");
  EXPECT_TRUE(marked(2));
  EXPECT_TRUE(reads("已派出队伍：1/3"));
  topWindow()->back();  // the site's window first
  wait(0.5f);
  EXPECT_FALSE(detailShown());

  // With the team at 102 these make three, the limit. A free site is then refused, but the site
  // with a team still opens, so that the team can leave.
  RemainsData::get().sendTeam(103);
  RemainsData::get().sendTeam(104);
  tapSite(1);
  EXPECT_TRUE(reads("所有队伍都已派出"));
  EXPECT_FALSE(detailShown());
  tapSite(2);
  tap("Button_leave");
  EXPECT_FALSE(marked(2));
  EXPECT_TRUE(reads("已派出队伍：2/3"));
}

TEST_F(Remains, ASearchEndsWithARivalOrInSafety) {
  enter();
  tapSite(2);
  bool met = false, safe = false;
  // Chance decides each search, so it is repeated until both outcomes have been seen, at most 50
  // times.
  for (int i = 0; i < 50 && !(met && safe); ++i) {
    tap("Button_refresh");
    wait(2);
    const bool danger = shown("Text_danger_N");
    // After two seconds exactly one of the two texts is there; after two more the button to
    // explore follows the same outcome.
    EXPECT_NE(danger, shown("Text_safe_N") != nullptr);
    wait(2);
    EXPECT_EQ(danger, shown("Button_safeExplore") == nullptr);
    (danger ? met : safe) = true;
  }
  EXPECT_TRUE(met && safe);
}

TEST_F(Remains, ASelectedSiteOpensWithTheMapUntilThePlayerGoesBack) {
  RemainsData::get().selected_id = 3;
  enter();
  EXPECT_TRUE(detailShown());
  EXPECT_EQ(StrategyData::get().map_type, MAP_TYPE_REMAINS);
  topWindow()->back();
  wait(0.5f);
  tap("Button_back");
  EXPECT_EQ(StrategyData::get().map_type, MAP_TYPE_NONE);
  // Going back has cleared the selection, so this time the map opens alone.
  enter();
  EXPECT_FALSE(detailShown());
}

TEST_F(Remains, MeteorsFlyBehindTheSitesAndVanish) {
  enter();
  // A reference to the live list, so its size follows the meteors as they come and go.
  const std::vector<NodePtr>& map = topWindow()->uimap["ScrollView_list"]->children();
  size_t most = 0;
  for (int i = 0; i < 60; ++i) {
    wait(0.25f);
    ASSERT_EQ(map.front()->name(), "Sprite_baseMap_01");
    ASSERT_EQ(map.back()->name(), "FileNode_remains_107");
    // The background and the seven sites make 8 children. With 11 in the list, 3 are meteors, and
    // these lie between the first and the last child.
    size_t meteors = map.size() - 8;
    ASSERT_LE(meteors, 5u);  // one shower's, as each is over before the next
    most = std::max(most, meteors);
  }
  EXPECT_GT(most, 0u);
}
