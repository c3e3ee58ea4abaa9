/*
 * Drives battles from the city through the fight window to their result, and checks what they pay,
 * how they pause, end early, replay and hold back notices. The fixture starts in the city and
 * keeps that window, so a test can tell when the player is back. Battles run on simulated time:
 * tests wait in small steps until another window lies on top. Some battles are also computed
 * without a window by Battles::fightOut, to compare with or replay in the shown one.
 */
#include <algorithm>
#include <map>

#include "app/Fight/FightLayer.h"
#include "app/Fight/battle.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Meters.h"
#include "game/ConfigData.h"
#include "game/Growth.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/TestBattle.h"
#include "tests/Player.h"

namespace {

class Fight : public Player {
 protected:
  // Automatic fighting and the pace are stored with the player, so both are set here to a known
  // start. Tests that want them otherwise tap the buttons.
  Fight() {
    start("MainUIView");
    city = topWindow();
    player().set("fight_auto", 0.0);
    player().set("fight_pace", 1.0);
  }

  // Tests know how this battle goes.
  FightLayer& begin(const std::string& fight) {
    openWindow("FightUIall/FightUIView " + fight + " 7");
    return dynamic_cast<FightLayer&>(*topWindow());
  }
  void fightOn(const FightLayer& battle) {
    // A battle is over when another window covers or replaces its own. The bound of 1000 steps,
    // 250 seconds of game time, keeps a battle that doesn't end from hanging the test.
    for (int i = 0; i < 1000 && topWindow() == &battle; ++i) wait(0.25f);
    wait(1.5f);  // the result's bars fill
  }
  static Record& player() { return RoleData::get().player_info; }

  UILayer* city;
};

}  // namespace

TEST_F(Fight, LeadsFromTheCityToItsVictory) {
  tap("Button_story");
  tap(shown("ProjectNode_tollgate_Normal001")->child("Image_slot"));
  tap("Button_challenge");
  ASSERT_TRUE(shown("Button_autoFight"));
  EXPECT_TRUE(shown("Node_enemyLife"));
  EXPECT_FALSE(shown("Node_boss"));
  while (topWindow() != city) topWindow()->removeFromParent();

  FightLayer& battle = begin("1");
  tap("Button_autoFight");
  tap("Button_speedX1");
  EXPECT_TRUE(shown("Button_speedX2"));
  const double gold = player().number("gold");
  // One point short of the next level, so the 860 from this victory raise the level and carry 859
  // over.
  RoleData::get().player_info.set("exp", growthOf(player()).needed - 1);
  // Reckoned before the fight, because the victory changes the record that it is reckoned from.
  const Growth goal = growthOf(player(), 860);
  fightOn(battle);

  EXPECT_EQ(player().number("gold"), gold + 5200);
  EXPECT_EQ(dynamic_cast<Label&>(*shown("Text_levelNumber")).text(), std::to_string(goal.level));
  EXPECT_FLOAT_EQ(topWindow()->uimap.at<ProgressBar>("LoadingBar").percent(), goal.percent());
  tap("Button_confirm");
  EXPECT_EQ(topWindow(), city);
  EXPECT_TRUE(reads("Lv." + std::to_string(goal.level)));
}

TEST_F(Fight, CanBeFoughtAgainAfterADefeat) {
  // Empties four places of the line-up so that the second battle is lost.
  for (const char* place : {"place1", "place2", "place4", "place6"}) RoleData::get().lineup().set(place, 0);
  FightLayer& battle = begin("2");
  EXPECT_TRUE(shown("Node_boss"));
  EXPECT_FALSE(shown("Node_enemyLife"));
  tap("Button_autoFight");
  tap("Button_speedX1");
  fightOn(battle);
  UILayer* defeat = topWindow();
  tap("Button_equipment");
  EXPECT_NE(topWindow(), defeat);
  topWindow()->removeFromParent();
  tap("Button_again");
  ASSERT_TRUE(dynamic_cast<FightLayer*>(topWindow()));
  // A battle fought again starts from the beginning, with its counter back at 1.
  EXPECT_EQ(topWindow()->uimap.at<AtlasLabel>("AtlasLabel_Times").text(), "1/30");
}

TEST_F(Fight, RestsWhileItIsPaused) {
  FightLayer& battle = begin("1");
  wait(6);
  Node* curse = shown("Button_lingzhou");
  tap("Button_pause");
  UILayer* pause = topWindow();
  auto& life = battle.uimap.at<ProgressBar>("LoadingBar_enemy_ProgressBar");
  const float before = life.percent();
  // The curse button lies under the pause dialog here, so this tap must reach neither the curse
  // nor the battle.
  tap(curse);
  wait(5);
  EXPECT_EQ(life.percent(), before);
  EXPECT_EQ(topWindow(), pause);
  tap("Button_continue");
  EXPECT_EQ(topWindow(), &battle);
  // This node vanishes once the curse is cast, so seeing it means the curse is still to be had.
  EXPECT_TRUE(shown("Node_lingzhou")) << "the curse was cast through the dialog";
  wait(10);
  EXPECT_LT(life.percent(), before);
  tap("Button_pause");
  tap("Button_quit");
  tap("Button_YES");
  EXPECT_EQ(topWindow(), city);
}

TEST_F(Fight, LeavingCountsAsLostAndAReplayPaysNothing) {
  int settled = 0;
  BattleResult kept;
  // The callback stands in for whatever a real battle would settle. It counts its calls, since
  // leaving must settle the battle once and the replay below not at all.
  beginBattle(Battles::against(ConfigData::get("st_fight", 1)), [&](const BattleResult& result) {
    ++settled;
    kept = result;
    return defeat(result);
  });
  tap("Button_autoFight");
  wait(6);
  tap("Button_pause");
  tap("Button_quit");
  tap("Button_YES");
  EXPECT_EQ(topWindow(), city);
  EXPECT_EQ(settled, 1);
  EXPECT_TRUE(kept.left);
  EXPECT_FALSE(kept.won);

  // A copy of all the player's values, so that a replay that changed any of them would show.
  const std::map<std::string, std::string> before(player().begin(), player().end());
  // The kept record is of a battle left midway. fightOut computes it without a window, and the
  // record of that result is what gets replayed.
  replay(Battles::fightOut(kept.record).record);
  EXPECT_FALSE(shown("Button_autoFight"));
  UILayer* battle = topWindow();
  for (int i = 0; i < 1000 && topWindow() == battle; ++i) wait(0.25f);
  EXPECT_EQ(topWindow(), city);
  EXPECT_EQ(settled, 1);
  EXPECT_EQ((std::map<std::string, std::string>(player().begin(), player().end())), before);
}

TEST_F(Fight, KeepsWhoeverTurnsUpWaiting) {
  FightLayer& battle = begin("1");
  // Told in the middle of the battle, the attacker must wait until the player has left it. The
  // button to give up appears after that.
  Notices::tell({Notice::Kind::Attacker, "", 1, {}});
  wait(1);
  EXPECT_EQ(topWindow(), &battle);
  tap("Button_pause");
  tap("Button_quit");
  tap("Button_YES");
  wait(1);
  EXPECT_TRUE(shown("Button_giveUp"));
}

TEST_F(Fight, LeavesItsResultToThePlayerBeforeAnyNews) {
  const FightLayer& battle = begin("1");
  Notices::tell({Notice::Kind::Level, "", 43, {}, 42});
  Notices::tell({Notice::Kind::Broadcast, "晨曦", 16001, {}});
  tap("Button_autoFight");
  tap("Button_speedX1");
  for (int i = 0; i < 1000 && topWindow() == &battle; ++i) wait(0.25f);
  UILayer* result = topWindow();
  // Touches the spot at once, as a player still tapping at the fight would. The result ignores it
  // for a moment, and the same button works after the longer wait.
  touch(middle(*shown("Button_confirm")));
  wait(0.5f);
  EXPECT_EQ(topWindow(), result) << "closed by a tap that was meant for the fight";
  wait(1);
  EXPECT_FALSE(shown("AtlasLabel_newLevel"));
  EXPECT_FALSE(reads("焚山酒樽"));
  tap("Button_confirm");
  wait(0.5f);
  EXPECT_EQ(topWindow(), city);
  EXPECT_TRUE(shown("AtlasLabel_newLevel"));
  EXPECT_TRUE(reads("焚山酒樽"));
}

TEST_F(Fight, ObeysThePlayer) {
  FightLayer& battle = begin("1");
  // Looks names up inside this one card, apart from the rest of the battle window.
  Layout card(battle.uimap.at("ProjectNode_servant5").shared_from_this());
  const Node &asked = card.at("Image_selected"), &ready = card.at("Image_fazhen_02");
  tap(&card.at("Panel_touch"));
  EXPECT_FALSE(asked.visible()) << "its anger is not full yet";
  // Anger fills as the battle goes on, so this waits up to 50 seconds for the card to show that it
  // is ready.
  for (int i = 0; i < 200 && !ready.visible(); ++i) wait(0.25f);
  tap(&card.at("Panel_touch"));
  EXPECT_TRUE(asked.visible());
  // The mark goes out again once the request has been carried out.
  wait(12);
  EXPECT_FALSE(asked.visible());

  ASSERT_TRUE(shown("Node_lingzhou"));
  tap("Button_lingzhou");
  wait(3);
  EXPECT_FALSE(shown("Node_lingzhou"));
}

TEST(Growth, CarriesOverSeveralLevels) {
  startPackaged();
  Record who;
  who.set("level", 1.0);
  who.set("exp", 90.0);
  // 10 complete the first level (90 + 10 = 100), 162 the second, and the last 40 stay as
  // experience on level 3.
  train(who, 10 + 162 + 40);  // the second level takes 162
  EXPECT_EQ(who.whole("level"), 3);
  EXPECT_EQ(who.whole("exp"), 40);
  // Far more than all levels take: the level stops at 100 and the bar stays full.
  train(who, 1e9);
  EXPECT_EQ(who.whole("level"), 100);
  EXPECT_EQ(growthOf(who).percent(), 100);
}

TEST_F(Fight, ATestBattleIsFoughtByItself) {
  openWindow("test/BattleTestView");
  wait(0.5f);
  const UILayer* editor = topWindow();
  TestBattle::setUnit(0, 3, TestBattle::unit(0, 1));  // the sixth
  tap("Button_battle_test");
  Node& cards = *shown("ProjectNode_servant5")->parent();
  EXPECT_EQ(std::count_if(cards.children().begin(), cards.children().end(),
                          [](const NodePtr& card) { return card->visible() && card->child("Panel_touch"); }),
            6);
  // Computes the same battle without showing it. The window must come to the same end, so the life
  // left on side 0 has to appear in the editor afterwards.
  const BattleResult result = Battles::fightOut(TestBattle::get());
  ASSERT_TRUE(result.won);
  long long life = 0;
  for (const Fighter& fighter : result.fighters)
    if (fighter.side == 0) life += fighter.life;
  for (int i = 0; i < 1000 && topWindow() != editor; ++i) wait(0.25f);
  EXPECT_TRUE(reads(std::to_string(life)));
  // The test battle fights by itself without switching on the player's own setting.
  EXPECT_EQ(player().whole("fight_auto"), 0);
}
