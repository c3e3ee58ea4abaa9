/*
 * Runs whole battles and checks what they leave behind: a record that can be replayed, wounds,
 * spoils and the outcome. Battles turns a table row or another player into a BattleRecord.
 * BattleLogic begins with it and goes on step by step with Update, while fightOut does it in one
 * call. The BattleResult then feeds the next fight or the spoils.
 */
#include "game/Battles.h"

#include <functional>
#include <set>
#include <sstream>

#include "fight/BattleLogic.h"
#include "game/ConfigData.h"
#include "game/Players.h"
#include "game/words.h"
#include "tests/game/Rules.h"

namespace {

// Plays until Update returns something other than PASS, with no limit of steps. The events are
// joined as text, so two battles can be compared as two strings.
std::string fightOn(
    BattleLogic& logic, const std::function<void()>& play = [] {}) {
  std::string told;
  for (FIGHTRESULT result = FIGHTRESULT::PASS; result == FIGHTRESULT::PASS;) {
    play();
    result = logic.Update();
    for (const BattleEvent& event : logic.events()) told += toText(event) + "\n";
  }
  return told;
}

// One row is shared by all callers. To change it, take a copy, or a field that is not set here
// would stay for later calls.
const Record& raiders() {
  static Record row;
  row.set("foes", "6011 6037 6024");
  row.set("level", 45);
  row.set("boss", 6037);
  row.set("strips", 20);
  return row;
}

}  // namespace

TEST_F(Rules, ARecordShowsTheVeryBattleThatThePlayerFought) {
  for (int seed = 1; seed <= 20; ++seed) {
    BattleRecord battle = Battles::against(raiders());
    battle.seed = seed;
    BattleLogic logic;
    logic.begin(battle);
    int step = 0;
    const std::string fought = fightOn(logic, [&] {
      if (++step == 40) logic.setAuto(true);
      if (step == 60) logic.setAuto(false);
      if (step % 7 == 0) logic.askCurse();
      for (int place = 1; place <= 6; ++place) logic.askBigSkill(place);
    });
    const BattleResult result = logic.result();
    EXPECT_GT(result.record.orders.size(), 3u);

    // Gets only the record, with its seed and orders, and no calls from outside, yet must tell the
    // same events.
    BattleLogic shown;
    shown.begin(result.record);
    EXPECT_EQ(fightOn(shown), fought) << seed;
    EXPECT_EQ(shown.result().damage, result.damage);
    EXPECT_EQ(shown.result().record.orders.size(), result.record.orders.size());
  }
}

TEST_F(Rules, FoesKeepTheirWoundsFromFightToFight) {
  Record row = raiders();
  row.set("level", 60);
  const long long whole = Battles::against(row).enemy.units[1].cur_hp;
  long long done = 0;
  int fights = 0;
  // The first fight has no life in its row, which must count as someone being left. The limit ends
  // the loop if wounds are not kept.
  for (; Battles::anyoneLeft(row.text("life")) && fights < 1000; ++fights) {
    const BattleResult result = Battles::fightOut(Battles::against(row));
    done += result.damage;
    row.set("life", Battles::lifeLeft(result));
    // The dead must be left out of the next fight, not stand there without health.
    for (const BattleUnit& unit : Battles::against(row).enemy.units) EXPECT_GT(unit.cur_hp, 0);
  }
  EXPECT_GT(fights, 1);
  EXPECT_LT(fights, 1000);
  EXPECT_GE(done, whole);
  EXPECT_TRUE(Battles::against(row).enemy.units.empty());
}

TEST_F(Rules, AnotherPlayersTeamIsTheOneThatIsShown) {
  const Record& rival = knownPlayers().at(3);
  const BattleRecord battle = Battles::againstPlayer(rival);
  EXPECT_EQ(battle.mode, FIGHTMODE::MODE2);
  EXPECT_EQ(battle.enemy.name, rival.text("name"));
  std::set<int> team;
  std::istringstream lineup(rival.text("lineup"));
  for (int id; lineup >> id;) team.insert(id);
  // Erasing gives 0 for a stranger or for someone met twice, and a set that ends up empty shows
  // that nobody is missing.
  for (const BattleUnit& unit : battle.enemy.units) EXPECT_TRUE(team.erase(*unit.static_id));
  EXPECT_TRUE(team.empty());
}

TEST_F(Rules, WhoIsAsStrongWinsOnSomeDays) {
  Record rival = knownPlayers().at(3);
  rival.set("fight_power", player().player_info.number("fight_power"));
  int won = 0;
  constexpr int fights = 60;
  // Each fight is built anew, as the sixty must not all end alike.
  for (int i = 0; i < fights; ++i) won += Battles::fightOut(Battles::againstPlayer(rival)).won;
  EXPECT_GT(won, 0);
  EXPECT_LT(won, fights);
}

TEST_F(Rules, ABattleThatIsLeftIsLostAndAVictoryIsEarnedOnce) {
  BattleLogic logic;
  logic.begin(Battles::against(raiders()));
  // Ten steps do not end this battle, so its result must count as left and not as won.
  for (int i = 0; i < 10; ++i) logic.Update();
  EXPECT_TRUE(logic.result().left);
  EXPECT_FALSE(logic.result().won);

  const Record& row = ConfigData::get("st_fight", 1);
  const BattleResult result = Battles::fightOut(Battles::against(row));
  ASSERT_TRUE(result.won);
  const double gold = player().player_info.number("gold");
  const int potions = player().amount(30001);
  const Battles::Spoils spoils = Battles::earn(result, row, {{30001, 5}});
  EXPECT_EQ(player().player_info.number("gold"), gold + row.number("gold"));
  EXPECT_EQ(player().amount(30001), potions + 5);
  ASSERT_EQ(spoils.servants.size(), 5u);
  EXPECT_EQ(spoils.servants[0].whole("id"), player().lineup().whole("place1"));
  // The spoils hold the experience from before the victory, so it must be less than what the
  // servant has now.
  EXPECT_LT(spoils.servants[0].number("exp"),
            player().servants.find(spoils.servants[0].whole("id"))->number("exp"));
}

TEST_F(Rules, EveryFoeOfATableIsAServantWithSkills) {
  for (const char* table : {"st_class_battle", "st_crack", "st_fight", "st_guild_foe", "st_tower"}) {
    for (const auto& [id, row] : ConfigData::table(table)) {
      for (const std::string& foe : words(row.text("foes")))
        EXPECT_TRUE(ConfigData::table("st_servant").count(std::stoi(foe)))
            << table << ' ' << id << ": " << foe;
    }
  }
}
