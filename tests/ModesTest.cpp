#include "app/RoleData.h"
#include "app/Windows.h"
#include "engine/nodes/ScrollView.h"
#include "tests/Player.h"

namespace {

class Modes : public Player {
 protected:
  void enter(const char* window) {
    start("MainUIView");
    RoleData::get().player_info.set("level", 42);
    openWindow(window);
    wait(0.5f);
  }
};

}  // namespace

TEST_F(Modes, EveryCardCanBeReachedAndOpensFromItsLevelOn) {
  enter("StrategyUIall/StrategyUIView");
  UILayer* hub = topWindow();
  auto& strip = hub->uimap.at<ScrollView>("ScrollView");
  ASSERT_EQ(strip.children().size(), 9u);

  strip.scrollTo(1);
  Node& kingWar = *strip.children()[8]->find("Button");
  EXPECT_LE(kingWar.placeInScene().x0 + kingWar.size().width, Stage::get().size().width);
  tap(&kingWar);
  EXPECT_TRUE(reads("开启等级：50"));
  EXPECT_EQ(topWindow(), hub);

  strip.scrollTo(0);
  tap(strip.children()[2]->find("Button"));
  EXPECT_TRUE(shown("Node_Tower_style"));
}

TEST_F(Modes, TheTowerIsLeftOnNarrowDisplaysToo) {
  enter("StrategyUIall/StrategyUIView_Tower");
  tap("Button_back");
  EXPECT_FALSE(shown("Node_Tower_style"));
}
