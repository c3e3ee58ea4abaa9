#include "game/Team.h"

#include <algorithm>
#include <sstream>

#include "game/Books.h"
#include "game/ConfigData.h"
#include "game/Gifts.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Strengthening.h"

namespace {

constexpr int places = 6;
constexpr float usualPower = 36000;  // of a servant with the strength 1
constexpr int levelsAGrade = 7, usualStars = 3;
constexpr int bossStrips = 3;  // of life, one over the other, unless the table says how many

// `bonus` is in percent.
BattleUnit unitOf(int place, const Record& servant, int bonus = 0) {
  int id = servant.whole("id");
  float strength = static_cast<float>(Servants::fightPowerOf(servant)) / usualPower *
                   (1 + static_cast<float>(bonus) / 100);
  BattleUnit unit =
      classUnit(place, id, ConfigData::get("st_servant", id).whole("career"), std::max(0.05f, strength));
  unit.level = servant.whole("level");
  return unit;
}

const Record* standing(const Record& lineup, int place) {
  return Servants::find(lineup.whole("place" + std::to_string(place)));
}

}  // namespace

BattleSide ownTeam(int weak, int bonus) {
  const Record& lineup = RoleData::get().lineup;
  BattleSide side = stageSample().own;  // with the master's and the holy soul's skills
  side.units.clear();
  for (int place = 1; place <= places; ++place) {
    const Record* servant = standing(lineup, place);
    if (!servant) continue;
    const int career = ConfigData::get("st_servant", servant->whole("id")).whole("career");
    const int church = Strengthening::bonus(career) + Gifts::bonus(career) + Books::bonus();
    side.units.push_back(
        unitOf(place, *servant,
               Masters::bonus(lineup.whole("master"), career) + church + (career == weak ? 0 : bonus)));
  }
  side.master->link = lineup.whole("link");
  if (!lineup.whole("soul")) side.holySoul.reset();
  return side;
}

BattleSide foesOf(const Record& row) {
  BattleSide side;
  std::istringstream foes(row.text("foes"));
  int place = 1, level = row.whole("level");
  const int strips = row.has("strips") ? row.whole("strips") : bossStrips;
  for (int id; foes >> id; ++place) {
    Record servant;
    servant.set("id", id);
    servant.set("level", level);
    servant.set("stars", usualStars);
    servant.set("grade", 1 + level / levelsAGrade);
    BattleUnit& unit = side.units.emplace_back(unitOf(place, servant));
    if (id != row.whole("boss")) continue;
    unit.boss = {.boss_hp_strip = strips};
    unit.cur_hp *= strips;
  }
  return side;
}

int fightPowerOf(const Record& lineup) {
  int sum = 0;
  for (int place = 1; place <= places; ++place) {
    if (const Record* servant = standing(lineup, place)) sum += Servants::fightPowerOf(*servant);
  }
  return sum;
}
