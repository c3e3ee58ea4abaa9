#include <gtest/gtest.h>

#include "app/Fight/FightEntry.h"
#include "app/Fight/FightLayer.h"
#include "app/Growth.h"
#include "app/MyApp.h"
#include "app/RoleData.h"
#include "app/Windows.h"
#include "engine/FileUtils.h"
#include "engine/Modules.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"
#include "startup.h"

namespace {

class Fight : public testing::Test {
 protected:
  Fight() {
    for (const std::string& name : loadedModules()) unloadModule(name);
    setPackageFolder("");
    setSearchPaths({""});
    startPackaged();
    Options options;
    options.frames = 1;
    app = MyApp::create(options);
    Stage::get().show(std::make_shared<Node>());
    player().set("fight_auto", 0.0);
    player().set("fight_pace", 1.0);
  }

  static void wait(float seconds) {
    for (; seconds > 0; seconds -= 0.05f) Stage::get().frame(0.05f);
  }
  static bool waitFor(const std::function<bool()>& wanted, float longest = 200) {
    for (; longest > 0 && !wanted(); longest -= 0.05f) Stage::get().frame(0.05f);
    return wanted();
  }
  static void touch(Vec2 place) {
    Stage::get().touch(TouchPhase::Began, place);
    Stage::get().touch(TouchPhase::Ended, place);
    wait(0.4f);  // windows open and close meanwhile
  }
  static void tap(const Node& node) {
    touch(node.placeInScene() * Vec2{node.size().width / 2, node.size().height / 2});
  }
  static void tap(const std::string& name) { tap(top().uimap.at(name)); }
  static UILayer& top() { return *topWindow(); }
  static Record& player() { return RoleData::get().player_info; }

  static FightLayer& begin(const std::string& fight) {
    auto battle = std::make_shared<FightLayer>(fight, 7);
    openWindow(battle);
    return *battle;
  }

  std::shared_ptr<MyApp> app;
};

}  // namespace

TEST_F(Fight, IsFoughtToItsVictory) {
  FightLayer& battle = begin("1");
  tap("Button_autoFight");
  tap("Button_speedX1");
  EXPECT_TRUE(battle.uimap.at("Button_speedX2").visible());
  const double gold = player().number("gold");
  const Growth goal = growthOf(player(), 8600);
  ASSERT_TRUE(waitFor([&] { return &top() != &battle; }));

  EXPECT_EQ(player().number("gold"), gold + 5200);
  wait(1.5f);
  EXPECT_EQ(top().uimap.at<Label>("Text_levelNumber").text(), std::to_string(goal.level));
  EXPECT_FLOAT_EQ(top().uimap.at<ProgressBar>("LoadingBar").percent(), goal.percent());
  tap("Button_confirm");
  EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(Fight, CanBeFoughtAgainAfterADefeat) {
  FightLayer& battle = begin("2");
  tap("Button_autoFight");
  ASSERT_TRUE(waitFor([&] { return &top() != &battle; }));
  UILayer& defeat = top();
  tap("Button_jitan");
  EXPECT_NE(&top(), &defeat);
  top().removeFromParent();
  tap("Button_again");
  EXPECT_EQ(&top(), &battle);
  EXPECT_TRUE(battle.uimap.root->visible());
  EXPECT_EQ(battle.uimap.at<AtlasLabel>("AtlasLabel_Times").text(), "1/30");
}

TEST_F(Fight, RestsWhileItIsPaused) {
  FightLayer& battle = begin("1");
  wait(6);
  const Vec2 curse = battle.uimap.at("Button_lingzhou").placeInScene() * Vec2{75, 75};
  tap("Button_pause");
  UILayer& pause = top();
  ASSERT_NE(&pause, &battle);
  auto& life = battle.uimap.at<ProgressBar>("LoadingBar_enemy_ProgressBar");
  const float before = life.percent();
  touch(curse);
  wait(5);
  EXPECT_EQ(life.percent(), before);
  EXPECT_EQ(&top(), &pause);
  tap("Button_continue");
  EXPECT_EQ(&top(), &battle);
  EXPECT_TRUE(battle.uimap.at("Node_lingzhou").visible()) << "the curse was cast through the pause dialog";
  EXPECT_TRUE(waitFor([&] { return life.percent() < before; }, 10));
  battle.back();
  wait(0.4f);
  tap("Button_quit");
  EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(Fight, ObeysThePlayer) {
  FightLayer& battle = begin("1");
  Layout card(battle.uimap.at("ProjectNode_servant5").shared_from_this());
  tap(card.at("Panel_touch"));
  EXPECT_FALSE(card.at("Image_selected").visible()) << "not ready yet";
  ASSERT_TRUE(waitFor([&] { return card.at("Image_fazhen_02").visible(); }));
  tap(card.at("Panel_touch"));
  EXPECT_TRUE(card.at("Image_selected").visible());
  EXPECT_TRUE(waitFor([&] { return !card.at("Image_fazhen_02").visible(); }, 15));

  tap("Button_lingzhou");
  EXPECT_TRUE(waitFor([&] { return !battle.uimap.at("Node_lingzhou").visible(); }, 3));
}

TEST_F(Fight, IsChosenAtTheEntry) {
  openFightEntry();
  wait(0.4f);
  touch({5, 5});
  EXPECT_EQ(topWindow(), nullptr);
  openFightEntry();
  wait(0.4f);
  tap("Button_NO");
  EXPECT_TRUE(top().uimap.at("Node_boss").visible());
  EXPECT_FALSE(top().uimap.at("Node_enemyLife").visible());
}

TEST_F(Fight, ExperienceCarriesOverSeveralLevels) {
  Record who;
  who.set("level", 1.0);
  who.set("exp", 90.0);
  train(who, 10 + 162 + 40);  // the second level takes 162
  EXPECT_EQ(who.whole("level"), 3);
  EXPECT_EQ(who.whole("exp"), 40);
  who.set("level", 100.0);
  train(who, 1e7);
  EXPECT_LE(who.whole("level"), 101);
}
