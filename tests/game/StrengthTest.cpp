/*
 * Checks that strength, the attributes shown, and the units sent into battle agree. Strength::of
 * gathers what a servant draws from its own record, its master, souls and the player's other
 * gains; powerOfTeam weighs a whole line-up, and ownTeam turns one into units for a battle. The
 * tests change one record at a time and compare before and after. Later ones cover the rules for
 * moving servants between line-ups, and the teams of other players.
 */
#include "game/Strength.h"

#include <functional>

#include "game/Equipment.h"
#include "game/Game.h"
#include "game/GuildTech.h"
#include "game/Lineups.h"
#include "game/Masters.h"
#include "game/Players.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Team.h"
#include "tests/game/Rules.h"

namespace {

class StrengthTest : public Rules {
 protected:
  static RoleData& role() { return RoleData::get(); }
  static Record& servant() { return *Servants::find(6013); }  // stands in the first line-up, at place 4
  static Record& master() { return *Masters::find(5003); }    // hers
  // Worked out anew on each call, so it shows changes made since the last one.
  static Attributes attributes() { return Strength::sum(Strength::of(servant())); }
};

}  // namespace

TEST_F(StrengthTest, EverythingThatCanBeRaisedRaisesTheTeam) {
  // Captures the function and not its record, so the record is looked up when the step runs.
  auto adds = [](auto& whose, const char* value) { return [&whose, value] { whose().add(value, 1); }; };
  auto player = [](const char* value, const char* to) {
    return [value, to] { role().player_info.set(value, to); };
  };
  auto soul = [](const char* value) { return [value] { role().souls.find(7001)->add(value, 1); }; };
  // The steps run in this order and none is undone, so later ones build on the team the earlier
  // ones left.
  const std::pair<const char*, std::function<void()>> all[] = {
      {"level", adds(servant, "level")},
      {"star", adds(servant, "stars")},
      {"breakthrough", adds(servant, "breakthrough")},
      {"rebirth", adds(servant, "reborn")},
      {"skill", adds(servant, "skill1")},
      {"equipment", [] { Equipment::wear(servant(), 5); }},
      {"advance", [] { Equipment::advance(servant()); }},
      {"rune", adds(servant, "rune5")},
      {"talent", [] { servant().set("talent4", "defend"); }},
      {"treasure's strength", adds(servant, "strengthen")},
      {"treasure's refinement", adds(servant, "refine")},
      {"treasure", [] { Servants::find(6004)->set("treasure", "yes"); }},
      {"master's star", adds(master, "stars")},
      {"master's curse", adds(master, "curse1")},
      {"outfit", adds(master, "dress1")},
      {"another master's outfit", [] { Masters::find(5001)->set("dress4", 1); }},
      {"soul's level", soul("level")},
      {"soul's star", soul("stars")},
      {"another soul's bonus", [] { role().souls.find(7002)->set("stars", 4); }},
      {"technique", player("technique7", "2")},
      {"class", player("strengthen5", "2219 144 825 224 460")},
      {"gift", player("gift5_1", "1")},
      {"handbook", player("book7", "1")},
      {"guild's glory", [] { GuildTech::raise(*GuildTech::ofPage(GuildTech::glory).front(), "diamond"); }},
  };
  for (const auto& [name, raise] : all) {
    // Measured again before each step, so every one has to add something by itself.
    const int before = Strength::powerOfTeam(role().lineup());
    raise();
    EXPECT_GT(Strength::powerOfTeam(role().lineup()), before) << name;
  }
  // The list of known players takes over the new power when the game lives on.
  Game::live();
  EXPECT_EQ(knownPlayers().front().whole("fight_power"), Strength::powerOfTeam(role().lineup()));
}

TEST_F(StrengthTest, ARarerServantOfTheSameClassIsStronger) {
  int before = 0;
  for (int id : {6015, 6005, 6022, 6004}) {  // swordsmen
    Record other;
    other.set("id", id);
    other.set("level", 40);
    // These records hold just an id and a level, so only the servant itself makes the difference.
    // The ids go from the weakest to the strongest.
    const int power = Strength::powerOf(other, Record());
    EXPECT_GT(power, before) << id;
    before = power;
  }
}

TEST_F(StrengthTest, GivesWhatTheTextsPromise) {
  const Attributes before = attributes();
  Equipment::wear(servant(), 5);  // 法防 +210, 生命 +1650
  Attributes after = attributes();
  EXPECT_EQ(after[ATTRTYPE::HP], before[ATTRTYPE::HP] + 1650);
  EXPECT_EQ(after[ATTRTYPE::MOFA_DEFEND], before[ATTRTYPE::MOFA_DEFEND] + 210);
  EXPECT_EQ(after[ATTRTYPE::WULI_DEFEND], before[ATTRTYPE::WULI_DEFEND]);
  servant().add("strengthen", 1);
  // Compared with the values from before the equipment, which does not touch this attribute.
  EXPECT_EQ(attributes()[ATTRTYPE::SUPERSKILL_RATE], before[ATTRTYPE::SUPERSKILL_RATE] + 1);
  role().souls.of(7005).set("stars", 2);  // 暴击 +2%
  // The attribute counts in tenths of a percent, so 2% are 20.
  EXPECT_EQ(attributes()[ATTRTYPE::BAOJI_LEVEL], before[ATTRTYPE::BAOJI_LEVEL] + 20);
}

TEST_F(StrengthTest, FightsWithWhatThePanelSays) {
  servant().set("skill2", 40);
  // Chooses the second curse; its level stands in a field of its own, curse2.
  master().set("curse", 2);
  master().set("curse2", 9);
  const BattleSide own = ownTeam();
  // Units follow one another without gaps, so the servant at place 4 is the third unit, with index
  // 2.
  const BattleUnit& unit = own.units[2];
  EXPECT_EQ(unit.static_id, 6013);
  EXPECT_EQ(unit.attr[ATTRTYPE::MOFA_ATTACK], attributes()[ATTRTYPE::MOFA_ATTACK]);
  EXPECT_EQ(unit.skills[0].skill_level, 40);
  EXPECT_EQ(own.master->curse.skill_id, 600601);
  EXPECT_EQ(own.master->curse.skill_level, 9);
  EXPECT_EQ(own.holySoul->skill_id, 700101);
  EXPECT_EQ(own.holySoul->skill_level, 4);

  Record& archer = *Servants::find(6007);
  archer.set("grade", 3);  // still without its big skill
  EXPECT_EQ(ownTeam().units[4].s_skill.skill_id, 603201);
  // One grade more puts another skill in the same slot.
  archer.set("grade", 4);
  EXPECT_EQ(ownTeam().units[4].s_skill.skill_id, 603301);
}

TEST_F(StrengthTest, EveryLineupIsATeamOfItsOwn) {
  EXPECT_EQ(ownTeam().units[0].static_id, 6016);
  // Without a number ownTeam takes the chosen line-up, with one it takes that line-up whatever is
  // chosen.
  role().player_info.set("chosen_lineup", 2);
  EXPECT_EQ(ownTeam().units[0].static_id, 6001);
  EXPECT_EQ(ownTeam(3).units[0].static_id, 6003);
  role().lineup().set("link", 6);  // where nobody stands
  // An empty place cannot hold the master, who goes to place 1 instead.
  EXPECT_EQ(ownTeam().master->link, 1);
}

TEST_F(StrengthTest, TheMasterGoesWithItsPartnerThroughTheLineup) {
  // A copy, so the moves count for nothing until save.
  Record lineup = role().lineup();  // 6016 and 6004 in front, 6013 at 4 with the master, then 6009 and 6007
  Lineups::deploy(lineup, 6001);    // the team is full
  EXPECT_EQ(Lineups::size(lineup), Lineups::mostServants);
  Lineups::deploy(lineup, 6013, 1);  // changes with 6016
  EXPECT_EQ(Lineups::at(lineup, 4), 6016);
  // The link holds the place of the master's partner and follows it from 4 to 1.
  EXPECT_EQ(lineup.whole("link"), 1);
  Lineups::deploy(lineup, 6001, 1);
  // 6001 has pushed the partner out of the team, and 0 means that the master has none.
  EXPECT_EQ(lineup.whole("link"), 0);
  Lineups::deploy(lineup, 6001, 1);  // a second time lets it step aside
  EXPECT_EQ(Lineups::at(lineup, 1), 0);
  // Without a place given, the servant takes the free one.
  Lineups::deploy(lineup, 6013);
  EXPECT_EQ(Lineups::at(lineup, 1), 6013);
  EXPECT_TRUE(Lineups::save(lineup));
  EXPECT_EQ(ownTeam().units[0].static_id, 6013);

  // Nobody stands in two teams.
  Lineups::deploy(lineup, 6013);
  // 6013 has just stepped aside, which makes room. Saving then takes 6001 out of the second
  // line-up.
  Lineups::deploy(lineup, 6001);
  EXPECT_TRUE(Lineups::save(lineup));
  EXPECT_EQ(Lineups::placeOf(role().lineup(2), 6001), 0);
  Record alone = role().lineup(3);
  // Deploying a servant where it already stands removes it, so this leaves at most the one at
  // place 1.
  for (int place = 2; place <= Lineups::places; ++place)
    if (Lineups::at(alone, place)) Lineups::deploy(alone, Lineups::at(alone, place));
  EXPECT_TRUE(Lineups::save(alone));
  // Takes 6001 out again, to make room for the last servant of the third line-up.
  Lineups::deploy(lineup, 6001);
  Lineups::deploy(lineup, Lineups::leader(alone));
  EXPECT_FALSE(Lineups::save(lineup));  // the other team would have nobody left
  for (int place = 1; place <= Lineups::places; ++place) Lineups::deploy(lineup, Lineups::at(lineup, place));
  // A line-up without servants cannot be saved either.
  EXPECT_FALSE(Lineups::save(lineup));
}

TEST_F(StrengthTest, OtherPlayersTeamsAreSteadyAndAsStrongAsTheySay) {
  for (const Record& player : knownPlayers()) {
    EXPECT_TRUE(Masters::row(player.whole("icon_id")).has("id")) << player.text("name");
    // Told apart by address, which works because the loop holds references into the list. The
    // player's own team was checked above.
    if (&player == &knownPlayers().front()) continue;
    const Records servants = servantsOf(player);
    // Built twice, to show that no chance enters into it.
    const BattleSide team = teamOf(player), again = teamOf(player);
    ASSERT_EQ(team.units.size(), servants.size());
    int power = 0;
    for (size_t i = 0; i < servants.size(); ++i) {
      EXPECT_EQ(team.units[i].id, servants[i].whole("place"));
      EXPECT_EQ(team.units[i].attr[ATTRTYPE::HP], again.units[i].attr[ATTRTYPE::HP]);
      power += Strength::powerOf(servants[i], team.units[i].attr);
    }
    // Allows one percent either way: a power of 50000 may be stated as 49500 to 50500.
    EXPECT_NEAR(power, player.number("fight_power"), 0.01 * power) << player.text("name");
  }
}
