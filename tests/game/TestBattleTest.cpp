/*
 * Checks the test battle that can be set up value by value, and the cheats that change the player.
 * A battle is filled through records, saved and read again by Game::begin, after which the same
 * fight has to do the same damage. The other tests hand in wrong values, which must throw and
 * leave everything as it was, and right ones, whose effect is read back from the player.
 */
#include "game/TestBattle.h"

#include <fstream>
#include <stdexcept>

#include "engine/FileUtils.h"
#include "game/Battles.h"
#include "game/Cheats.h"
#include "game/Servants.h"
#include "game/Strength.h"
#include "tests/game/Rules.h"

TEST_F(Rules, ATestBattleIsKeptWithEveryValue) {
  // Has to come before master(0) is read below: the stars of the player's own master show up as
  // the \":5\" at the end of its skill.
  player().masters.find(player().lineup().whole("master"))->set("stars", 5);
  Record unit = TestBattle::unit(1, 1);
  unit.set("WULI_ATTACK", "12345");
  unit.set("HP", 200000);
  unit.set("ATS_ED", "7");
  unit.set("skills", "601101,601101:9");
  unit.set("boss_hp_strip", "8");
  unit.set("debut", "2");
  unit.set("scene", "3");
  // The unit was read from place 1 and goes to place 6; the empty record then clears place 1, so
  // that an empty place is saved as well.
  TestBattle::setUnit(1, 6, unit);
  TestBattle::setUnit(1, 1, {});
  Record master;
  master.set("master_id", "5002");
  master.set("link", "6");
  master.set("curse", "600604:4");
  TestBattle::setMaster(1, master);
  // With the seed fixed, the damage before saving and after loading can be compared.
  TestBattle::setSeed(77);
  const std::string damage = std::to_string(Battles::fightOut(TestBattle::get()).damage);
  const Record own = TestBattle::master(0);
  EXPECT_TRUE(own.text("skill").ends_with(":5"));
  TestBattle::setMaster(0, own);
  ASSERT_TRUE(TestBattle::save());

  Game::begin();
  const Record again = TestBattle::unit(1, 6);
  // The copy still carries the id of place 1, while place 6 gives back 6. Without this the
  // comparison of all values would fail at the id.
  unit.set("id", 6);
  for (const auto& [name, value] : unit) EXPECT_EQ(again.text(name), value) << name;
  EXPECT_TRUE(TestBattle::unit(1, 1).text("static_id").empty());
  EXPECT_EQ(TestBattle::master(1).text("curse"), "600604:4");
  EXPECT_EQ(TestBattle::master(0).text("skill"), own.text("skill"));
  EXPECT_EQ(std::to_string(Battles::fightOut(TestBattle::get()).damage), damage);

  Servants::find(player().lineup().whole("place1"))->set("level", 77);
  // Takes the player's team into side 0 only: the level of 77 arrives there, and the 200000 HP on
  // side 1 stay.
  TestBattle::takeTeam();
  EXPECT_EQ(TestBattle::unit(0, 1).text("level"), "77");
  EXPECT_EQ(TestBattle::unit(1, 6).text("HP"), "200000");

  // The stream is a temporary and closes at the end of this statement, so the file is complete
  // before Game::begin reads it. Its only unit has the static_id 1, which setUnit refuses too.
  std::ofstream(writablePath() + "test_battle.xml")
      << "<battle><side><unit static_id=\"1\"/></side></battle>";
  Game::begin();
  EXPECT_FALSE(TestBattle::get().own.units.empty()) << "a damaged file is no reason to stop";
}

TEST_F(Rules, WrongValuesAreRefusedAndChangeNothing) {
  const Record before = TestBattle::unit(0, 1);
  // Each pair spoils one value of a unit that is otherwise right, such as a number with a letter
  // behind it, one too large for 32 bits, or a list with an empty entry.
  const std::pair<const char*, const char*> wrong[] = {
      {"static_id", "1"},    {"static_id", "6004x"},       {"level", "-1"},
      {"HP", "99999999999"}, {"skills", "601101,,601201"}, {"skills", "601101，601201"},
      {"s_skill", "123"},    {"normal_skill", "601201:x"}};
  for (const auto& [name, value] : wrong) {
    Record unit = before;
    unit.set(name, value);
    EXPECT_THROW(TestBattle::setUnit(0, 1, unit), std::invalid_argument) << name << ' ' << value;
  }
  EXPECT_EQ(TestBattle::unit(0, 1).text("static_id"), before.text("static_id"));

  const int potions = player().amount(30001);
  EXPECT_THROW(Cheats::giveItem("30001", "", ""), std::invalid_argument);
  EXPECT_THROW(Cheats::giveItem("30001", "5", "equip"), std::invalid_argument);
  EXPECT_THROW(Cheats::giveServant("6037", "6", "1"), std::invalid_argument);
  EXPECT_THROW(Cheats::setPlayer("10", "0"), std::invalid_argument);
  Record changes;
  // A change is taken as a whole or not at all: the level alone would do, but the stars are
  // refused, and the level has to stay 42.
  changes.set("level", "50");
  changes.set("stars", "9");
  EXPECT_THROW(Cheats::changeServant("6004", changes), std::invalid_argument);
  EXPECT_EQ(player().amount(30001), potions);
  EXPECT_FALSE(Servants::find(6037));
  EXPECT_EQ(Servants::find(6004)->whole("level"), 42);
}

TEST_F(Rules, CheatsGiveWhatAFeatureNeeds) {
  Cheats::giveAllServants("4", "6");
  Cheats::giveAllEquipment("2");
  Cheats::giveMaster("5004", "3");
  EXPECT_EQ(Servants::find(6037)->whole("grade"), 6);
  EXPECT_GE(player().amount(10019), 2);
  EXPECT_EQ(player().masters.find(5004)->whole("stars"), 3);

  const int power = Strength::powerOf(*Servants::find(6004));
  Record changes;
  changes.set("level", "60");
  // Only slot2 and talent1 are named, so slot1 and talent2 have to be absent afterwards.
  changes.set("slots", "yes");
  changes.set("slot2", "yes");
  changes.set("talents", "yes");
  changes.set("talent1", "b");
  Cheats::changeServant("6004", changes);
  const Record& servant = *Servants::find(6004);
  EXPECT_GT(Strength::powerOf(servant), power);
  EXPECT_TRUE(servant.has("slot2"));
  EXPECT_FALSE(servant.has("slot1"));
  EXPECT_EQ(servant.text("talent1"), "defend");
  EXPECT_FALSE(servant.has("talent2"));
}
