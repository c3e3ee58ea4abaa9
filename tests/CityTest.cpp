/*
 * Plays the main city view: its scenery by the clock, its buttons, the task windows opened from it
 * and its placing on other displays. `enter` sets the server's clock before the view starts and
 * remembers its window; `inCity` then tells whether anything lies above it. The tests open a
 * window, act in it and check that the way back leads to that same view.
 */
#include "app/shared/PickServantLayer.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Button.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "tests/Player.h"

namespace {

class City : public Player {
 protected:
  // The default is a fixed afternoon, so results do not depend on the day the tests run.
  void enter(const std::string& clock = "2026-07-16 13:00") {
    ServerTime::setNow(clock);
    start("MainUIView");
    city = topWindow();
  }
  void tapOutside() {
    // A touch in the corner misses the open window, which closes it; the wait lets it go.
    touch({5, 5});
    wait(0.5f);
  }
  bool inCity() { return topWindow() == city; }
  static double own(const char* value) { return RoleData::get().player_info.number(value); }

  UILayer* city = nullptr;
};

// Collects names from the top down. A hidden node is skipped with all it holds, since its children
// cannot be seen even if they are marked visible themselves.
void visibleButtons(const Node& node, std::vector<std::string>& names) {
  for (const NodePtr& child : node.children()) {
    if (!child->visible()) continue;
    if (dynamic_cast<Button*>(child.get())) names.push_back(child->name());
    visibleButtons(*child, names);
  }
}

}  // namespace

TEST_F(City, FollowsTheClock) {
  enter("2026-07-15 13:00");  // a Wednesday in summer
  EXPECT_TRUE(shown("UITX_zhuchangjing"));
  EXPECT_TRUE(shown("Node_holeButton"));
  EXPECT_FALSE(shown("Node_invadeEnter"));
  // From 13:00 to 20:00 is seven hours; the second form allows for a second that passes while the
  // view starts.
  EXPECT_TRUE(reads("07:00:00") || reads("06:59:"));  // until it closes
  // The times lie on both sides of a change: the boss battle is still open at 19:59 and closed at
  // 20:00, and night has gone between 05:59 and 06:00. Snow belongs to January here, not to March.
  struct {
    const char *clock, *scenery;
    bool bossBattle, snow;
  } cases[] = {
      {"2026-07-15 19:59", "Sprite_bg_night", true, false},
      {"2026-07-15 20:00", "Sprite_bg_night", false, false},
      {"2026-01-15 05:59", "Sprite_bg_night", false, true},  // a Thursday
      {"2026-01-16 12:00", "Particle_snow", true, false},
      {"2026-03-01 06:00", "UITX_zhuchangjing", false, false},
  };
  for (auto [clock, scenery, bossBattle, snow] : cases) {
    ServerTime::setNow(clock);
    // The view is not restarted; it has to notice the new time by itself.
    wait(1.1f);
    EXPECT_TRUE(shown(scenery)) << clock;
    // The old scenery must be gone, not merely covered.
    EXPECT_EQ(shown("Node_bg")->children().size(), 1u) << clock;
    EXPECT_EQ(shown("Sprite_snow") != nullptr, snow) << clock;
    EXPECT_EQ(shown("Node_holeButton") != nullptr, bossBattle) << clock;
    EXPECT_EQ(shown("Node_invadeEnter") != nullptr, !bossBattle) << clock;
  }
}

TEST_F(City, EveryButtonAnswersAndBackLeadsBack) {
  enter();
  // These react to touches without being Buttons, so the search below would miss them.
  std::vector<std::string> names = {"Panel_master", "Image_playerHeadIcon", "Image_Button_chat01"};
  visibleButtons(*city, names);
  // Guards against a search that finds next to nothing, with which the loop would prove little.
  EXPECT_GT(names.size(), 20u);
  for (const std::string& name : names) {
    size_t before = Stage::get().scene().children().size();
    touch(middle(*shown(name)));
    EXPECT_EQ(Stage::get().scene().children().size(), before + 1) << name;  // a window or a message
    // The answer was a message and no window, so there is nothing to go back from.
    if (inCity()) continue;
    topWindow()->back();
    wait(0.5f);
    EXPECT_TRUE(inCity()) << name;
  }
}

TEST_F(City, LiesOutOfReachBelowAnotherScreen) {
  enter();
  openWindow("LoginUIall/LoginUIView_background");  // a screen without rules
  Node* button = shown("Button_task");
  tap(button);
  EXPECT_FALSE(shown("CheckBox_task"));
  topWindow()->back();
  tap(button);
  EXPECT_TRUE(shown("CheckBox_task"));
}

TEST_F(City, AClosingWindowTakesNoMoreTaps) {
  enter();
  int chosen = 0;
  openWindow(std::make_shared<PickServantLayer>([&](int) { ++chosen; }));
  wait(0.5f);
  // Worked out before the first touch, because that touch starts to close the window.
  Vec2 first = topWindow()->uimap.at("ScrollView").children()[0]->placeInScene() * Vec2{};
  touch(first);
  // Follows without a wait and so meets the window while it is closing.
  touch(first);
  wait(0.5f);
  EXPECT_EQ(chosen, 1);
  EXPECT_TRUE(inCity());
}

TEST_F(City, PetalsShowTheirHeldWordOnlyWhileHeld) {
  enter();
  Node& petal = *shown("Button_task");
  Vec2 place = petal.placeInScene() * Vec2{72, 92};
  EXPECT_TRUE(shown("Image_word_task_normal"));
  EXPECT_FALSE(shown("Image_word_task_press"));
  Stage::get().touch(TouchPhase::Began, place);
  EXPECT_FALSE(shown("Image_word_task_normal"));
  EXPECT_TRUE(shown("Image_word_task_press"));
  // The finger leaves the petal before it is lifted, so the word changes back and no window opens.
  Stage::get().touch(TouchPhase::Moved, {5, 5});
  Stage::get().touch(TouchPhase::Ended, {5, 5});
  EXPECT_FALSE(shown("Image_word_task_press"));
  EXPECT_TRUE(inCity());
}

TEST_F(City, TasksGiveTheirRewardsOnce) {
  enter();
  EXPECT_TRUE(shown("Image_exclamatory"));
  tap("Button_task");
  double diamonds = own("diamond");
  int claimed = 0;
  for (const char* tab : {"CheckBox_task", "CheckBox_everydayTask"}) {
    tap(tab);
    // Claims until no button is left on this tab; each claim must remove its button, or the loop
    // would not end.
    for (; Node* button = shown("Button_get"); ++claimed) tap(button);
  }
  EXPECT_EQ(claimed, 3);
  EXPECT_EQ(own("diamond"), diamonds + 100);
  tap("CheckBox_task");
  EXPECT_FALSE(shown("Button_get"));
  EXPECT_TRUE(shown("Image_alreadyGet"));
  tapOutside();
  ASSERT_TRUE(inCity());
  // The mark changes once no reward is waiting any more.
  EXPECT_TRUE(shown("Image_question"));
  EXPECT_FALSE(shown("Image_exclamatory"));

  tap("Button_link2task");
  EXPECT_TRUE(reads("群星汇聚"));  // at 15 of 20 the nearest to its reward
  tapOutside();
  EXPECT_TRUE(inCity());
}

TEST_F(City, EpicMissionsFollowOneAnother) {
  enter();
  tap("Button_epicMission");
  EXPECT_TRUE(reads("任务1/4"));
  EXPECT_FALSE(shown("Button_complete"));
  tap("Button_get");
  EXPECT_TRUE(reads("任务2/4"));
  EXPECT_FALSE(shown("Button_get"));

  double diamonds = own("diamond");
  tap("Button_complete");
  // Declining must leave both the progress and the diamonds as they were.
  tap("Button_NO");
  EXPECT_TRUE(reads("进度：12/20"));
  tap("Button_complete");
  tap("Button_YES");
  EXPECT_EQ(own("diamond"), diamonds - 260);
  tap("Button_get");
  // Finishing a mission for diamonds works once a day, so the third stays open.
  tap("Button_complete");
  EXPECT_TRUE(reads("今日已直接完成过一次任务"));
  EXPECT_TRUE(reads("任务3/4"));
  tapOutside();
  EXPECT_TRUE(inCity());
}

TEST_F(City, KeepsToTheEdgesOfOtherDisplays) {
  enter();
  auto left = [](const char* name) { return shown(name)->placeInScene().x0; };
  float mail = left("Button_mail"), dial = left("Button_dial"), menu = left("Button_story");
  float wide = Stage::get().size().width;
  Stage::get().fit({1024, 640}, Fit::ShowAll);
  float narrower = wide - Stage::get().size().width;
  placeWindows(Stage::get().scene());
  EXPECT_NEAR(left("Button_mail"), mail, 0.01);
  EXPECT_NEAR(left("Button_dial"), dial, 0.01);
  // The menu is centred and moves by half of what the width loses: 100 less would put it 50
  // further left. The other two keep their distance from the left edge.
  EXPECT_NEAR(left("Button_story"), menu - narrower / 2, 0.5);
}
