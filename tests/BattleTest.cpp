/*
 * Fights small battles between made-up units and checks the rules by the events, lives and rounds
 * they yield. The fixture writes its own skill table, so skill numbers here refer to that XML. A
 * test calls `start`, which may be repeated on the same `battle`, then steps with `next` or
 * `Update` and reads the state that the step left. Aiming and striking are also tested alone, on
 * fighters built by hand.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <climits>

#include "engine/FileUtils.h"
#include "engine/Modules.h"
#include "fight/Aim.h"
#include "fight/BattleData.h"
#include "fight/BattleLogic.h"
#include "fight/Strike.h"
#include "tests/TemporaryFolder.h"

namespace {

using enum ATTRTYPE;
using Kind = BattleEvent::Kind;

// The unit starts unwounded, since current life and maximum are the same. Skill 1 is its usual
// attack, skill 2 the one released at full anger.
BattleUnit makeUnit(int id, int life, int attack) {
  BattleUnit unit;
  unit.id = id;
  unit.cur_hp = unit.attr[HP] = life;
  unit.attr[WULI_ATTACK] = attack;
  unit.normal_skill.skill_id = 1;
  unit.s_skill.skill_id = 2;
  return unit;
}

class BattleTest : public testing::Test {
 protected:
  BattleTest() {
    setSearchPaths({folder_.path("")});
    folder_.write("st_skill.xml", R"(<skills>
      <skill id="1"/>
      <skill id="2" power="200"/>
      <skill id="3" power="300"/>
      <skill id="4" cooldown="2"/>
      <skill id="5" kind="heal" target="friends" power="1000"/>
      <skill id="6" kind="magic" target="foes"/>
    </skills>)");
    // Drops a table that an earlier test may have loaded, so that the next use reads the file
    // written above.
    unloadModule("BattleData");
  }
  // The search paths belong to the whole process and would otherwise still name this test's folder
  // afterwards.
  ~BattleTest() override { setSearchPaths({}); }

  void start(const std::vector<BattleUnit>& own, const std::vector<BattleUnit>& enemies,
             FIGHTTYPE type = FIGHTTYPE::AUTO, const std::optional<BattleMaster>& master = {}) {
    // The 1 is the seed of the battle's chance, which makes a failure repeatable.
    battle.InitBattle(own, master, {}, enemies, {}, {}, type, 1, FIGHTMODE::MODE1);
  }

  // Steps until an event of this kind, and for a skill of this id, has happened.
  const BattleEvent* next(Kind kind, int skill = 0) {
    // Each call begins with a new step, so further events of the step last looked at are passed
    // over. The deciding step no longer answers PASS but still has events, such as Over; the loop
    // searches those too and stops at a finished step without any. The pointer leads into the
    // current step's list, so copy the event before calling Update again.
    while (battle.Update() == FIGHTRESULT::PASS || !battle.events().empty())
      for (const BattleEvent& event : battle.events())
        if (event.kind == kind && (skill == 0 || event.skill_id == skill)) return &event;
    return nullptr;
  }

  const TemporaryFolder folder_;
  BattleLogic battle;
};

}  // namespace

TEST_F(BattleTest, EveryBattleEndsWhateverTheRecordsSay) {
  // The extremes provoke overflow in sums and products; zero and negative values give maxima that
  // no percentage can simply be divided by.
  const int values[] = {INT_MIN, -1, 0, 1, 50, 3000, 100000, INT_MAX};
  Random random(7);
  const auto any = [&] { return values[random.below(std::size(values))]; };
  const auto side = [&] {
    std::vector<BattleUnit> units;
    for (int id = 1; id <= 6; ++id) {
      if (random.below(3) == 0) continue;
      BattleUnit unit;
      unit.id = id;
      unit.cur_hp = any();
      unit.cur_anger = any();
      for (int& value : unit.attr) value = any();
      // Draws 0 to 7 while the table holds 1 to 6, so unknown skills take part as well.
      unit.normal_skill = {random.below(8), any()};
      unit.s_skill = {random.below(8), any()};
      unit.f_skill = SkillPair{random.below(8), any()};
      unit.skills.assign(random.below(3), {random.below(8), any()});
      if (random.below(4) == 0) unit.exeunt = {any(), any()};
      if (random.below(4) == 0) unit.boss = {any()};
      units.push_back(unit);
    }
    return units;
  };

  for (int seed = 0; seed < 2000; ++seed) {
    const BattleMaster master{any(), {random.below(8), any()}, {random.below(8), any()}};
    const BattleHolySoul soul{random.below(8), any(), random.below(8), any()};
    battle.InitBattle(side(), master, soul, side(), master, soul, FIGHTTYPE::AUTO, seed, FIGHTMODE::MODE2);
    int steps = 0;
    while (battle.Update() == FIGHTRESULT::PASS) {
      // Fails instead of running for ever if a battle is not decided.
      ASSERT_LT(++steps, 500);
      for (const Fighter& fighter : battle.fighters())
        for (int percent : {fighter.lifePercent(), fighter.angerPercent(), fighter.stripPercent()}) {
          // Must hold even where life lies above the maximum or the maximum is not positive.
          ASSERT_GE(percent, 0);
          ASSERT_LE(percent, 100);
        }
    }
  }
}

TEST_F(BattleTest, AnUndecidedBattleIsLost) {
  start({makeUnit(1, 1000000, 1)}, {makeUnit(1, 1000000, 1)});
  ASSERT_TRUE(next(Kind::Over));
  EXPECT_EQ(battle.Update(), FIGHTRESULT::LOSE);
  EXPECT_EQ(battle.round(), BattleLogic::mostRounds);
}

TEST_F(BattleTest, AnEmptySideLosesInTheFirstStep) {
  start({makeUnit(1, 10, 1)}, {});
  EXPECT_EQ(battle.Update(), FIGHTRESULT::WIN);
  start({}, {makeUnit(1, 10, 1)});
  EXPECT_EQ(battle.Update(), FIGHTRESULT::LOSE);
}

TEST_F(BattleTest, FasterUnitsActFirst) {
  std::vector<BattleUnit> own{makeUnit(1, 10000, 10), makeUnit(2, 10000, 10)};
  std::vector<BattleUnit> enemies{makeUnit(1, 10000, 10)};
  // Speeds 20, 10 and 5 give the order own 2, enemy 1, own 1; the fourth step is own 2 again, in
  // the next round.
  own[0].attr[SPEED] = 5;
  own[1].attr[SPEED] = 20;
  enemies[0].attr[SPEED] = 10;
  enemies[0].attr[SECOND_ACTION] = 1;
  start(own, enemies);
  std::string order;
  for (int i = 0; i < 4; ++i) order += toText(next(Kind::Skill)->actor) + ",";
  EXPECT_EQ(order, "own 2,enemy 1,own 1,own 2,");  // the enemy's second strike belongs to its step
}

TEST_F(BattleTest, LifeAboveTheMaximumIsKeptAndShownInStrips) {
  BattleUnit boss = makeUnit(6, 500, 1);
  // The maximum is 500 but life is 10000, spread over ten strips of 1000.
  boss.cur_hp = 10000;
  boss.boss = {.boss_hp_strip = 10};
  boss.attr[RECOVERY] = 100;
  boss.skills = {{5, 1}};
  start({makeUnit(1, 10000, 2100)}, {boss});
  // The reference stays bound to the boss while the battle runs, so the checks below see its life
  // change.
  const Fighter& fighter = *std::find_if(battle.fighters().begin(), battle.fighters().end(),
                                         [](const Fighter& each) { return each.side == 1; });
  EXPECT_EQ(fighter.life, 10000);
  EXPECT_EQ(fighter.lifePercent(), 100);
  EXPECT_EQ(fighter.stripsLeft(), 10);

  const BattleEvent hit = *next(Kind::Hit);
  EXPECT_EQ(fighter.life, 10000 - hit.amount);
  // Both round up: after a hit of 2100, for example, 7900 life gives (7900 + 999) / 1000 = 8
  // strips, the last of them at (900 + 9) / 10 = 90 percent.
  EXPECT_EQ(fighter.stripsLeft(), (fighter.life + 999) / 1000);
  EXPECT_EQ(fighter.stripPercent(), (fighter.life % 1000 + 9) / 10);
  battle.Update();  // the boss's turn: neither recovery nor healing takes life or gives any
  EXPECT_EQ(fighter.life, 10000 - hit.amount);
}

TEST_F(BattleTest, HealersWaitForAWoundAndHealUpToTheMaximum) {
  BattleUnit healer = makeUnit(1, 1000, 50);
  // Puts the healer before the enemy. In round one nobody is wounded yet, so it falls back on
  // skill 1; then it is hit, and it heals in round two.
  healer.attr[SPEED] = 1;
  healer.skills = {{5, 1}};
  start({healer}, {makeUnit(1, 10000, 50)});
  EXPECT_EQ(next(Kind::Skill)->skill_id, 1);
  EXPECT_EQ(next(Kind::Heal)->life, 1000);
  EXPECT_EQ(battle.round(), 2);
}

TEST_F(BattleTest, FullAngerReleasesTheBigSkillOrTheSuperSkill) {
  BattleUnit unit = makeUnit(1, 100000, 10);
  unit.cur_anger = Fighter::fullAnger;
  start({unit}, {makeUnit(1, 100000, 10)});
  EXPECT_EQ(next(Kind::Skill)->skill_id, 2);
  EXPECT_LT(battle.fighters()[0].anger, Fighter::fullAnger);

  unit.f_skill = SkillPair{3, 1};
  // At a rate of 100 the super skill is certain to take the place of skill 2.
  unit.attr[SUPERSKILL_RATE] = 100;
  start({unit}, {makeUnit(1, 100000, 10)});
  EXPECT_EQ(next(Kind::Skill)->skill_id, 3);
}

TEST_F(BattleTest, ThePlayerReleasesBigSkillsAndTheCurse) {
  BattleUnit unit = makeUnit(1, 100000, 10);
  unit.cur_anger = Fighter::fullAnger;
  // Under MANUAL, full anger waits for an order, so the first skill is still 1. The master's last
  // entry, skill 6, is the curse.
  start({unit}, {makeUnit(1, 100000, 10)}, FIGHTTYPE::MANUAL, BattleMaster{1, {1, 1}, {6, 1}});
  EXPECT_FALSE(battle.askCurse());  // nothing has begun
  EXPECT_EQ(next(Kind::Skill)->skill_id, 1);

  ASSERT_TRUE(battle.askCurse());
  // The curse opens the step after it was asked for, with the master's seat as its actor.
  battle.Update();
  EXPECT_EQ(battle.events()[0].skill_id, 6);
  EXPECT_EQ(battle.events()[0].actor.place, Seat::master);
  EXPECT_FALSE(battle.askCurse());  // it rests

  EXPECT_FALSE(battle.askBigSkill(2));
  ASSERT_TRUE(battle.askBigSkill(1));
  // The enemy has a skill 2 as well, so the side is checked too.
  EXPECT_EQ(next(Kind::Skill, 2)->actor.side, 0);
  EXPECT_EQ(battle.round(), 2);
}

TEST_F(BattleTest, ASkillHeldTwiceRestsTwice) {
  BattleUnit unit = makeUnit(5, 100000, 10);
  unit.skills = {{4, 1}, {4, 1}};
  start({unit}, {makeUnit(1, 100000, 10)});
  std::string rests;
  // Skill 4 rests for two rounds. In round one the first copy is used (2 0); in round two it is
  // down to 1 and the second is used (1 2); in round three the first is ready again (2 1).
  for (int i = 0; i < 3; ++i) {
    next(Kind::Round);
    battle.Update();
    for (const SkillCD& entry : battle.GetAllSkillCD(5)) rests += std::to_string(entry.skill_cd) + " ";
  }
  EXPECT_EQ(rests, "2 0 1 2 2 1 ");
  EXPECT_TRUE(battle.GetAllSkillCD(1).empty());
}

TEST_F(BattleTest, AUnitEntersInItsRoundOrWhenTheFieldIsEmpty) {
  BattleUnit late = makeUnit(2, 10000, 1);
  // `debut` is the round of entry; `scene` comes back as the amount of the Enter event.
  late.exeunt = {.scene = 4, .debut = 3};
  start({makeUnit(1, 10000, 100)}, {makeUnit(1, 100000, 1), late});
  EXPECT_EQ(next(Kind::Enter)->amount, 4);
  EXPECT_EQ(battle.round(), 3);

  // Now the first enemy has one life and soon falls; the late unit then steps in early, and the
  // battle is not yet won.
  start({makeUnit(1, 10000, 100)}, {makeUnit(1, 1, 1), late});
  ASSERT_TRUE(next(Kind::Enter));
  EXPECT_LT(battle.round(), 3);
  EXPECT_EQ(battle.Update(), FIGHTRESULT::PASS);
}

TEST_F(BattleTest, PositionsAreCheckedBeforeAnythingChanges) {
  // This battle must survive the two refused ones: had InitBattle cleared it before checking the
  // places, it could not run to its end.
  start({makeUnit(1, 100, 10)}, {makeUnit(1, 100, 10)});
  EXPECT_THROW(start({makeUnit(0, 100, 10)}, {}), std::invalid_argument);
  EXPECT_THROW(start({}, {makeUnit(3, 100, 10), makeUnit(3, 100, 10)}), std::invalid_argument);
  EXPECT_TRUE(next(Kind::Over));
}

TEST_F(BattleTest, SkillsAreAimedByRowColumnAndLife) {
  using enum Skill::Target;
  std::vector<Fighter> fighters;
  const auto add = [&](int side, int position, int life) {
    // The next emplace_back may move the fighters, so the reference is used up at once.
    Fighter& fighter = fighters.emplace_back();
    fighter.side = side;
    fighter.unit.id = position;
    fighter.life = life;
    fighter.fullLife = 100;
  };
  add(0, 2, 90);
  add(0, 6, 50);
  add(1, 1, 0);  // fallen
  add(1, 3, 80);
  add(1, 4, 40);
  add(1, 5, 60);
  add(1, 6, 70);
  // Places 1 to 3 form the front row, 4 to 6 the back row, and 3 and 6 share a column. The user
  // stands at 2. The fallen enemy 1 is passed over, so Nearest falls on 3.
  const std::pair<Skill::Target, const char*> cases[] = {
      {Nearest, "3"}, {Row, "3"},  {Column, "36"}, {BackRow, "456"}, {Weakest, "4"},
      {Foes, "3456"}, {Self, "2"}, {Friend, "6"},  {Friends, "26"},
  };
  Random random;
  for (const auto& [target, wanted] : cases) {
    std::string positions;
    for (const Fighter* each : aim(fighters, fighters[0], target, random))
      positions += std::to_string(each->unit.id);
    EXPECT_EQ(positions, wanted);
  }
  // Index 3 is the enemy at place 3, the fourth fighter added.
  fighters[3].life = 0;  // with the front row gone, the column in front of the user is the nearest
  EXPECT_EQ(aim(fighters, fighters[0], Nearest, random).at(0)->unit.id, 5);
}

// What an attribute of the attacker or the target does to the average damage.
TEST_F(BattleTest, AttributesWeighInAStrike) {
  // The expected direction of change when one attribute rises. Rows with 0, 0 pin down that a
  // defence has no say against the other kind of attack, and the PVP attributes none in MODE1.
  struct Case {
    ATTRTYPE type;
    int attacker;  // 1 more damage, -1 less, 0 the same
    int target;
    int skill = 1;
    FIGHTMODE mode = FIGHTMODE::MODE1;
  };
  const Case cases[] = {
      {WULI_ATTACK, 1, 0},
      {WULI_DEFEND, 0, -1},
      {MOFA_ATTACK, 1, 0, 6},
      {MOFA_DEFEND, 0, -1, 6},
      {MOFA_DEFEND, 0, 0},
      {WULI_DEFEND, 0, 0, 6},
      {BAOJI_LEVEL, 1, 0},
      {RENGXING_TENACITY, 0, -1},
      {RANGXING_RATE, 0, -1},
      {BAOJIHURT_ADDON_RATE, 1, 0},
      {SHANGBI_LEVEL, 0, -1},
      {MINGZHONG_LEVEL, 1, 0},
      {GEDANG_LEVEL, 0, -1},
      {VIOLEVEL, 1, 0},
      {HURT_ADDON_RATE, 1, 0},
      {HURT_REDUCE_RATE, 0, -1},
      {STR_ED, 1, 0},
      {STR_HR, 0, -1},
      {ATS_ED, 1, 0, 6},
      {ATS_HR, 0, -1, 6},
      {PVP_HURTADDON, 0, 0},
      {PVP_HURTREDUCE, 0, 0},
      {PVP_HURTADDON, 1, 0, 1, FIGHTMODE::MODE2},
      {PVP_HURTREDUCE, 0, -1, 1, FIGHTMODE::MODE2},
  };
  const auto total = [](const Fighter& attacker, const Fighter& target, const Case& each) {
    // Each total starts from the same seed, so two totals differ through the attribute and not
    // through luck; this makes an exact 0 possible. The 5000 strikes bring out attributes that act
    // by chance.
    Random random(3);
    long long sum = 0;
    for (int i = 0; i < 5000; ++i)
      sum +=
          strike(attacker, target, {.skill = battleData()->skill(each.skill)}, 0, each.mode, random).damage;
    return sum;
  };
  const auto sign = [](long long change) { return (change > 0) - (change < 0); };
  for (const Case& each : cases) {
    Fighter fighter;
    fighter.unit.attr[WULI_ATTACK] = 1000;
    fighter.unit.attr[MOFA_ATTACK] = 900;
    Fighter better = fighter;
    better.unit.attr[each.type] += 40;
    // Skill and mode vary with the case, so the baseline is taken anew for each.
    const long long usual = total(fighter, fighter, each);
    EXPECT_EQ(sign(total(better, fighter, each) - usual), each.attacker) << static_cast<int>(each.type);
    EXPECT_EQ(sign(total(fighter, better, each) - usual), each.target) << static_cast<int>(each.type);
  }
}

TEST_F(BattleTest, AnUnknownSkillIsAPlainAttackReportedOnce) {
  BattleUnit unit = makeUnit(1, 10000, 10);
  unit.normal_skill.skill_id = 999;
  // Capturing begins before the first start, since the report comes while a battle is set up, not
  // when the skill is used.
  testing::internal::CaptureStderr();
  start({unit}, {makeUnit(1, 10000, 10)});
  start({unit}, {makeUnit(1, 10000, 10)});
  const std::string said = testing::internal::GetCapturedStderr();
  EXPECT_EQ(said.find("999"), said.rfind("999"));
  // Without a report both searches above give npos and agree, so its presence needs a check of its
  // own.
  EXPECT_NE(said.find("999"), std::string::npos);
  EXPECT_EQ(next(Kind::Hit)->skill_id, 999);
}

TEST_F(BattleTest, ABrokenSkillTableNamesTheLine) {
  const std::pair<const char*, const char*> cases[] = {
      {"<skills>\n<skill id='1' power='much'/></skills>", ":2: power="},
      {"<skills>\n\n<skill id='1' target='moon'/></skills>", ":3: target="},
      {"<skills><skill/></skills>", ":1: "},
      {"<skills><skill id='1' pwer='2'/></skills>", ":1: "},
      {"<skills><skill id='1'/>\n<skill id='1'/></skills>", ":2: "},
      {"<skills>\n<skill", ":2: "},
  };
  for (const auto& [text, cause] : cases) {
    // Nothing is unloaded between the cases: a table that fails to load is not kept, so the next
    // call reads the new text.
    folder_.write("st_skill.xml", text);
    try {
      battleData();
      ADD_FAILURE() << text;
    } catch (const std::runtime_error& error) {
      EXPECT_NE(std::string(error.what()).find(std::string("st_skill.xml") + cause), std::string::npos)
          << error.what();
    }
  }
}
