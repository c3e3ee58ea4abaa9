/*
 * Sets up battles from table rows, players or a single servant, runs the unwatched ones to their
 * end, and turns results into wounds, stars and rewards. The player's own side follows a numbered
 * lineup, while other sides come from a row or from a player's record. Wounds travel as a text of
 * six percentages, written by `lifeLeft` from a result and read by `against` when the same foes
 * are met again. Kept battles lie in the game's session state under rising numbers.
 */
#include "game/Battles.h"

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <map>
#include <sstream>

#include "fight/BattleLogic.h"
#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Team.h"
#include "game/luck.h"

namespace {

constexpr int places = 6, mostStars = 3;
constexpr size_t mostKept = 200;
constexpr int tryOutField = 31;  // in the table "st_fight"
constexpr int form = 20;         // percent by which a team may fight better or worse than usual

int anySeed() {
  return 1 + luck().below(1'000'000'000);
}

struct Kept {
  std::map<int, BattleRecord> battles;
  int last = 0;
};

BattleSide ownSide(int lineup, const Record& row = {}) {
  RoleData& role = RoleData::get();
  BattleSide side = ownTeam(lineup, row.whole("weak"), row.whole("bonus"));
  side.name = role.player_info.text("name");
  side.icon_id = role.player_info.whole("icon_id");
  side.master_id = role.lineup(lineup).whole("master");
  return side;
}

// The player is told from others by ID, since only the own side follows `lineup`; for anybody else
// it has no effect.
BattleSide sideOf(const Record& player, int lineup) {
  if (player.text("player_id") == RoleData::get().player_info.text("player_id")) return ownSide(lineup);
  BattleSide side = teamOf(player);
  side.name = player.text("name");
  side.icon_id = player.whole("icon_id");
  return side;
}

// By place. Without a word nobody is hurt, otherwise those who are not mentioned have fallen.
std::vector<double> livesOf(const std::string& life) {
  // Places count from 1, so entry 0 is unused. "100 50" gives 100 and 50 to the first two places
  // and 0 to the other four. An empty text ends the reading before anything is written, which
  // leaves every place at 100.
  std::vector<double> percents(places + 1, life.empty() ? 100 : 0);
  std::istringstream numbers(life);
  for (int place = 1; place <= places && numbers >> percents[place];) ++place;
  return percents;
}

void wound(BattleSide& side, const std::string& life) {
  const std::vector<double> percents = livesOf(life);
  for (BattleUnit& unit : side.units) {
    int& full = unit.attr[ATTRTYPE::HP];
    // Current life may exceed the HP attribute, so the larger of the two counts as full and is
    // written back.
    full = std::max(full, unit.cur_hp);
    // Of a full life of 1000, 12.5 percent leaves 125. What rounds to 0 counts as fallen and is
    // removed below.
    unit.cur_hp = static_cast<int>(std::lround(full * percents[unit.id] / 100));
  }
  std::erase_if(side.units, [](const BattleUnit& unit) { return unit.cur_hp == 0; });
}

}  // namespace

BattleRecord Battles::against(const Record& row, int lineup) {
  BattleRecord battle = {.own = ownSide(lineup, row), .enemy = foesOf(row), .seed = anySeed()};
  // A row with `sky` uses its own ID as the field, even if it names a `field` too.
  if (row.has("field") || row.has("sky")) battle.field = row.whole(row.has("sky") ? "id" : "field");
  battle.enemy.name = row.text("name");
  battle.enemy.icon_id = row.whole("boss");
  wound(battle.enemy, row.text("life"));
  return battle;
}

BattleRecord Battles::againstPlayer(const Record& player, int lineup) {
  return between(RoleData::get().player_info, player, lineup);
}

BattleRecord Battles::between(const Record& one, const Record& other, int lineup) {
  BattleRecord battle = {.own = sideOf(one, lineup),
                         .enemy = sideOf(other, lineup),
                         .mode = FIGHTMODE::MODE2,
                         .seed = anySeed()};
  // Only the second side varies: a draw from 0 to 40 makes a factor from 0.8 to 1.2.
  scale(battle.enemy, (100 - form + luck().below(2 * form + 1)) / 100.0);
  return battle;
}

BattleRecord Battles::tryOut(const Record& servant) {
  Record foes = ConfigData::get("st_fight", tryOutField);
  // Whole numbers: a servant of level 15 meets foes of level 7.
  foes.set("level", servant.whole("level") / 2);
  BattleRecord battle = against(foes);
  battle.type = FIGHTTYPE::AUTO;
  // `against` has set up the usual team; the servant replaces its units, and master and `holySoul`
  // go too, so that nobody helps.
  battle.own.units = {aloneWithSuperSkill(servant)};
  battle.own.master.reset();
  battle.own.holySoul.reset();
  return battle;
}

BattleResult Battles::fightOut(const BattleRecord& battle) {
  BattleLogic logic;
  // The copy leaves the caller's record with the type it had.
  BattleRecord record = battle;
  record.type = FIGHTTYPE::AUTO;
  logic.begin(record);
  while (logic.Update() == FIGHTRESULT::PASS) {
  }
  return logic.result();
}

int Battles::keep(const BattleRecord& battle) {
  Kept& kept = Game::state<Kept>();
  kept.battles[++kept.last] = battle;
  // Numbers begin at 1 and only rise, so the first entry is the oldest: the 201st battle drives
  // out number 1.
  if (kept.battles.size() > mostKept) kept.battles.erase(kept.battles.begin());
  return kept.last;
}

// The pointer leads into the session's state and is stale once `keep` has dropped that battle.
const BattleRecord* Battles::kept(int number) {
  const std::map<int, BattleRecord>& battles = Game::state<Kept>().battles;
  const auto found = battles.find(number);
  return found == battles.end() ? nullptr : &found->second;
}

std::string Battles::lifeLeft(const BattleResult& result, int side) {
  // A place without a fighter stays at 0, so whoever fell in an earlier fight remains fallen. A
  // beaten side gives six zeros, never an empty text, which would mean that nobody is hurt.
  std::vector<double> percents(places, 0);
  for (const Fighter& fighter : result.fighters) {
    if (fighter.side == side) percents[fighter.unit.id - 1] = 100.0 * fighter.life / fighter.fullLife;
  }
  std::ostringstream text;
  // The usual six digits would lose life: 3333333 of 10000000 would be written as 33.3333 and come
  // back as 3333330.
  text << std::setprecision(12);
  for (double percent : percents) text << percent << ' ';
  return text.str();
}

bool Battles::anyoneLeft(const std::string& life) {
  const std::vector<double> percents = livesOf(life);
  return std::any_of(percents.begin() + 1, percents.end(), [](double percent) { return percent > 0; });
}

int Battles::stars(const BattleResult& result) {
  const auto fallen = std::count_if(result.fighters.begin(), result.fighters.end(),
                                    [](const Fighter& one) { return one.side == 0 && one.life == 0; });
  // One fallen leaves two stars, two or more leave one. Who won is not asked here.
  return std::max(1, mostStars - static_cast<int>(fallen));
}

Battles::Spoils Battles::earn(const BattleResult& result, const Record& row, std::vector<Reward> items) {
  RoleData& role = RoleData::get();
  // The player is copied here and each servant just before training, so the spoils show them as
  // they were. Whether the battle was won is for the caller to check.
  Spoils spoils = {.exp = row.whole("exp"),
                   .servantExp = row.whole("servant_exp"),
                   .gold = row.whole("gold"),
                   .items = std::move(items),
                   .player = role.player_info};
  role.learn(spoils.exp);  // first: servants may rise as far as their player
  for (const BattleUnit& unit : result.record.own.units) {
    Record* servant = role.servants.find(unit.static_id.value_or(0));
    if (!servant) continue;
    spoils.servants.push_back(*servant);
    Servants::train(*servant, spoils.servantExp);
  }
  role.change("gold", spoils.gold);
  for (const Reward& item : spoils.items) role.gain(item.item, item.amount);
  return spoils;
}
