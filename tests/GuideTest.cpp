/*
 * Follows the guide for new players: it leads through a summons, the line-up and a stage, finds
 * its place again after detours or a restart, and can be skipped. Panel_free is the spot that the
 * guide leaves open to touch, so tapping it again and again means obeying the guide. Its progress
 * is kept in the "guide" setting, which ends as "over".
 */
#include "app/shared/Settings.h"
#include "app/shared/Windows.h"
#include "game/Deeds.h"
#include "tests/Player.h"

namespace {

class NewPlayer : public Player {
 protected:
  NewPlayer() {
    start("MainUIView");
    arrive();
  }
  void arrive() {
    guide(true);
    enterScene("MainScene");
    wait(1);
  }
  static bool guided() { return shown("Panel_free") != nullptr; }
};

}  // namespace

TEST_F(NewPlayer, IsLedThroughASummonsTheLineUpAndAStageOnce) {
  const int summons = Deeds::ever("summon"), stages = Deeds::ever("stage");
  EXPECT_THROW(tap("Button_store"), std::runtime_error);  // nothing else can be touched
  bool lineUp = false;
  while (Settings::text("guide") != "over") {
    ASSERT_TRUE(waitFor("Panel_free")) << Settings::text("guide");
    // The line-up is passed on the way, so it is noted whenever it is on top.
    lineUp |= topWindow()->name() == "LineupUIall/LineupUIView";
    tap("Panel_free");
  }
  EXPECT_TRUE(lineUp);
  EXPECT_EQ(Deeds::ever("summon"), summons + 1);
  EXPECT_EQ(Deeds::ever("stage"), stages + 1);
  wait(2);
  EXPECT_FALSE(guided());
  enterScene("MainScene");
  wait(2);
  EXPECT_FALSE(guided());
}

TEST_F(NewPlayer, FindsTheGuideAgainAfterStraying) {
  tap("Panel_free");
  ASSERT_EQ(topWindow()->name(), "CallUIall/CallUIView");
  back();
  wait(2);
  EXPECT_TRUE(guided());  // for the next thing in the city
  tap("Panel_free");
  EXPECT_EQ(topWindow()->name(), "TollgateUIall/Tollgate_main");

  enterScene("MainScene");  // as after a new start
  wait(2);
  EXPECT_TRUE(guided());
}

TEST_F(NewPlayer, KeepsTheirPlaceAndTheirDiamondsWhateverTheyDo) {
  const int summons = Deeds::ever("summon");
  // Obeys the guide until the goal can be seen. The limit of 12 steps ends a guide that goes round
  // in circles.
  const auto followTo = [this](const char* goal) {
    for (int i = 0; i < 12 && !shown(goal); ++i) {
      ASSERT_TRUE(waitFor("Panel_free")) << goal;
      tap("Panel_free");
      wait(0.5f);
    }
    ASSERT_TRUE(shown(goal)) << goal;
  };
  followTo("Panel_nextTollgate");
  back();  // into the city
  followTo("Button_lineUp");
  back();  // to the list of stages
  followTo("Button_pause");
  back();
  tap("Button_quit");
  followTo("Button_pause");
  enterScene("MainScene");  // as after a new start
  followTo("Button_pause");
  // Sets the stored progress back while the deeds stay done. The guide must move on to the stages
  // without a second summons, which would cost diamonds.
  Settings::set("guide", "1");  // as on another device
  enterScene("MainScene");
  followTo("Panel_nextTollgate");
  EXPECT_EQ(Deeds::ever("summon"), summons + 1);
}

TEST_F(NewPlayer, CanSkipTheGuide) {
  tap("Image_button_skip");
  EXPECT_FALSE(guided());
  // The same tap throws while the guide is on, so this shows that the city is free again.
  tap("Button_store");
  EXPECT_EQ(topWindow()->name(), "StoreUIall/StoreUIView");
  EXPECT_EQ(Settings::text("guide"), "over");
}
