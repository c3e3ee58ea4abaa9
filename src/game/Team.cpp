/*
 * Builds the sides of a battle: the player's own team, another player's, the foes of a table row,
 * or one servant alone. unitOf() turns a servant and its summed attributes into a unit for all of
 * them. Servants who are not the player's are made up from an id and a level by usualServant(),
 * and teamOf() then scales them towards the fight power that the other player shows. showTeam()
 * goes the other way and writes the player's line-up and powers into the player's record.
 */
#include "game/Team.h"

#include <algorithm>
#include <sstream>

#include "fight/Fighter.h"
#include "game/ConfigData.h"
#include "game/HolySouls.h"
#include "game/Lineups.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Skills.h"
#include "game/Strength.h"
#include "game/words.h"

namespace {

constexpr int levelsAGrade = 8, levelsABreakthrough = 12, usualStars = 3;
constexpr int bossStrips = 3;  // of life, one over the other, unless the table says how many
constexpr int startingAnger = 100;

// The unit's id is its place, not the servant; ownTeam() relies on that to find the master's link.
BattleUnit unitOf(int place, const Record& servant, const Attributes& attributes) {
  auto skill = [&](int number) {
    return SkillPair{Skills::row(servant.whole("id"), number).whole("id"), Skills::level(servant, number)};
  };
  BattleUnit unit;
  unit.id = place;
  unit.static_id = servant.whole("id");
  unit.level = servant.whole("level");
  unit.career = Servants::careerOf(servant.whole("id")).whole("id");
  unit.attr = attributes;
  unit.cur_hp = attributes[ATTRTYPE::HP];
  unit.cur_anger = startingAnger;
  // The normal skill stands in as s_skill until the big one is unlocked and replaces it below.
  unit.normal_skill = unit.s_skill = skill(Skills::normal);  // every unit has both
  if (Skills::unlocked(servant, Skills::further)) unit.skills = {skill(Skills::further)};
  if (Skills::unlocked(servant, Skills::big)) unit.s_skill = skill(Skills::big);
  // The rate decides here, not whether the skill is unlocked, so it has to be in the attributes
  // before the call.
  if (attributes[ATTRTYPE::SUPERSKILL_RATE] > 0) {
    unit.f_skill = skill(Skills::super);
    unit.f_skill->skill_level =
        std::max(1, unit.f_skill->skill_level);  // a treasure brings it before it is open
  }
  return unit;
}

constexpr ATTRTYPE scaled[] = {ATTRTYPE::HP, ATTRTYPE::WULI_ATTACK, ATTRTYPE::MOFA_ATTACK,
                               ATTRTYPE::WULI_DEFEND, ATTRTYPE::MOFA_DEFEND};

void scale(BattleUnit& unit, double by) {
  // Fractions are cut off, but nothing falls below 1.
  for (ATTRTYPE type : scaled) unit.attr[type] = std::max(1, static_cast<int>(unit.attr[type] * by));
  // Life is filled up to the new HP, whatever it was before.
  unit.cur_hp = unit.attr[ATTRTYPE::HP];
}

// Somebody who has come as far as others do by that level.
Record usualServant(int id, int level) {
  // At level 40 this gives grade 1 + 40 / 8 = 6, breakthrough 40 / 12 = 3 and skills of level 20,
  // with grade and breakthrough held to the size of their tables.
  Record servant;
  servant.set("id", id);
  servant.set("level", level);
  servant.set("stars", usualStars);
  const auto within = [](int value, const char* table) {
    return std::min(value, static_cast<int>(ConfigData::table(table).size()));
  };
  servant.set("grade", within(1 + level / levelsAGrade, "st_grade"));
  servant.set("breakthrough", within(level / levelsABreakthrough, "st_breakthrough"));
  for (int skill = 1; skill <= Skills::count; ++skill)
    servant.set("skill" + std::to_string(skill), level / 2);
  return servant;
}

// Who fights hand to hand stands in front.
bool standsInFront(int servant) {
  const int career = Servants::careerOf(servant).whole("id");
  return career == 1 || career == 2 || career == 4 || career == 7;
}

}  // namespace

BattleSide ownTeam(int number, int weak, int bonus) {
  const Record& lineup = RoleData::get().lineup(number);
  BattleSide side;
  for (int place = 1; place <= Lineups::places; ++place) {
    const Record* servant = Servants::find(Lineups::at(lineup, place));
    // An empty place is skipped but keeps its number, so the units after it still stand where the
    // line-up has them.
    if (!servant) continue;
    BattleUnit& unit =
        side.units.emplace_back(unitOf(place, *servant, Strength::sum(Strength::of(*servant, lineup))));
    // A bonus of 20 makes the factor 1.2. Units of the weak class go without it.
    if (unit.career != weak) scale(unit, 1 + bonus / 100.0);
  }
  // The master below needs a first unit to fall back on.
  if (side.units.empty()) return side;
  if (const Record* master = Masters::find(lineup.whole("master"))) {
    const int link = lineup.whole("link");
    // The link is a place. If nobody stands there, the master goes with the first unit.
    const bool held = std::any_of(side.units.begin(), side.units.end(),
                                  [link](const BattleUnit& unit) { return unit.id == link; });
    side.master =
        BattleMaster{held ? link : side.units.front().id, Masters::skill(*master), Masters::curse(*master)};
  }
  if (const Record* soul = RoleData::get().souls.find(lineup.whole("soul")))
    side.holySoul = HolySouls::inBattle(*soul);
  return side;
}

BattleUnit aloneWithSuperSkill(const Record& servant) {
  Attributes attributes = Strength::sum(Strength::of(servant));
  // Set before unitOf(), which adds the super skill only for a rate above 0.
  attributes[ATTRTYPE::SUPERSKILL_RATE] = 100;
  BattleUnit unit = unitOf(2, servant, attributes);
  unit.cur_anger = Fighter::fullAnger;
  return unit;
}

// Foes take places from 1 on in the order of the text.
BattleSide foesOf(const Record& row) {
  BattleSide side;
  std::istringstream foes(row.text("foes"));
  int place = 1;
  const int strips = row.has("strips") ? row.whole("strips") : bossStrips;
  for (int id; foes >> id; ++place) {
    const Record servant = usualServant(id, row.whole("level"));
    BattleUnit& unit =
        side.units.emplace_back(unitOf(place, servant, Strength::sum(Strength::grown(servant))));
    if (id != row.whole("boss")) continue;
    unit.boss = {.boss_hp_strip = strips};
    // With HP 1000 and 3 strips the boss starts with 3000 life, while its HP attribute stays 1000
    // for each strip.
    unit.cur_hp *= strips;
  }
  return side;
}

// Uses the same servants and gains as foesOf(), so the figure fits the units; the strips of a boss
// do not count in it.
int powerOfFoes(const Record& row) {
  int power = 0;
  for (const std::string& id : words(row.text("foes"))) {
    const Record servant = usualServant(wholeOf(id), row.whole("level"));
    power += Strength::powerOf(servant, Strength::sum(Strength::grown(servant)));
  }
  return power;
}

Records servantsOf(const Record& player) {
  Records servants;
  std::istringstream ids(player.text("lineup"));
  // Places count from 1, so index 0 stays unused.
  bool taken[Lineups::places + 1] = {};
  for (int id; ids >> id && servants.size() < Lineups::places;) {
    Record servant = usualServant(id, player.whole("level"));
    // The search starts at 1 for the front and at 4 for the others, then goes on to the next free
    // place and from the last one back to 1. It ends only if a place is free, hence the limit on
    // servants above.
    int place = standsInFront(id) ? 1 : 4;
    while (taken[place]) place = place % Lineups::places + 1;
    taken[place] = true;
    servant.set("place", place);
    servants.add(std::move(servant));
  }
  return servants;
}

BattleSide teamOf(const Record& player) {
  if (player.text("player_id") == RoleData::get().player_info.text("player_id")) return ownTeam();
  BattleSide side;
  // Only the attributes in scaled can be stretched; the power of skills and the rest is taken off
  // the target first. For a shown power of 1000 and one servant of 800, 600 of it from those
  // attributes, left is 1000 + 600 - 800 = 800 and the factor 800 / 600, about 1.33. If power
  // grows in proportion, that brings 800 + 200 = 1000.
  double left = player.number("fight_power"), power = 0;  // what cannot be scaled, and what can
  for (const Record& servant : servantsOf(player)) {
    side.units.push_back(unitOf(servant.whole("place"), servant, Strength::sum(Strength::grown(servant))));
    Attributes part;
    for (ATTRTYPE type : scaled) part[type] = side.units.back().attr[type];
    power += Strength::powerOf(part);
    left += Strength::powerOf(part) - Strength::powerOf(servant, side.units.back().attr);
  }
  // The floor keeps the factor positive when the fixed part alone exceeds the shown power.
  scale(side, std::max(0.05, left / power));
  if (side.units.empty()) return side;

  // The master that the player's head shows, or another one for good.
  const int number = player.whole("id");
  const ConfigData::Table &masters = ConfigData::table("st_master"), &souls = ConfigData::table("st_soul");
  Record master;
  // The remainder gives the same master each time: player 20 without a fitting icon gets 5001 + 2
  // = 5003.
  master.set("id", masters.contains(player.whole("icon_id")) ? player.whole("icon_id") : 5001 + number % 6);
  master.set("stars", usualStars);
  master.set("curse1", player.whole("level") / 4);
  side.master = BattleMaster{side.units.front().id, Masters::skill(master), Masters::curse(master)};
  Record soul;
  // Picked by the player's number as well, so the soul stays the same while the table does.
  soul.set("id", std::next(souls.begin(), number % static_cast<int>(souls.size()))->first);
  soul.set("stars", usualStars);
  side.holySoul = HolySouls::inBattle(soul);
  return side;
}

void scale(BattleSide& side, double by) {
  for (BattleUnit& unit : side.units) scale(unit, by);
}

void showTeam() {
  RoleData& role = RoleData::get();
  const Record& lineup = role.lineup();
  std::string servants;
  int best = 0;
  for (int place = 1; place <= Lineups::places; ++place) {
    // Only the ids are joined, in order of place; empty places leave no trace in the text.
    if (const int id = Lineups::at(lineup, place))
      servants += (servants.empty() ? "" : " ") + std::to_string(id);
  }
  // The best of all servants owned, not just of those in the line-up.
  for (const Record& servant : role.servants) best = std::max(best, Strength::powerOf(servant));
  role.player_info.set("lineup", servants);
  role.player_info.set("servant_power", best);
  role.player_info.set("fight_power", Strength::powerOfTeam(lineup));
}
