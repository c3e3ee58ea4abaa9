/*
 * Works out what the player's holy souls give and cost, and carries out what the player does with
 * them. A soul is a Record in RoleData with "id", "level" and "stars": stars set the cap for
 * levels, while level and the quality of the soul's item set its attributes. Actions that cost
 * something check their limit first and change the record only after pay() has succeeded.
 * Technique levels are kept in the player's own record and shared by souls of one quality.
 */
#include "game/HolySouls.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Lineups.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/Strength.h"

namespace {

constexpr int feather = 30077, fragment = 30049;
constexpr int goldPerTechnique = 3000, marksPerTechnique = 3;
constexpr int fragmentsPerStar = 20, levelsPerFeather = 8;
constexpr std::array<double, 6> perLevel = {40, 6.5, 3, 2.75, 2.3, 1};  // of the highest quality
constexpr double highestQuality = 7;

std::string levelName(const Record& technique) {
  return "technique" + technique.text("id");
}

}  // namespace

std::vector<int> HolySouls::all() {
  std::vector<int> ids;
  for (const auto& [id, soul] : ConfigData::table("st_soul")) ids.push_back(id);
  // find() serves as the predicate: a pointer that is not null puts the id in front. Stable, so
  // that both groups keep the table's order.
  std::stable_partition(ids.begin(), ids.end(), find);
  return ids;
}

Record* HolySouls::find(int id) {
  return RoleData::get().souls.find(id);
}

Reward HolySouls::priceOf(int id) {
  return {fragment, ConfigData::get("st_soul", id).whole("fragments")};
}

Record HolySouls::newcomer(int id) {
  Record soul;
  for (const char* value : {"level", "stars"}) soul.set(value, 1);
  soul.set("id", id);
  return soul;
}

void HolySouls::summon(int id) {
  if (find(id) || !pay({priceOf(id)})) return;
  RoleData::get().souls.add(newcomer(id));
  Notices::say(Language::text("soul", "summoned", {itemRecord(id).text("name")}));
}

void HolySouls::deploy(int id) {
  Record& lineup = RoleData::get().lineup();
  lineup.set("soul", id);
  Notices::say(Language::text("soul", "deployed", {itemRecord(id).text("name"), lineup.text("id")}));
}

int HolySouls::levelCap(const Record& soul) {
  return levelsPerStar * soul.whole("stars");
}

HolySouls::Attributes HolySouls::attributesOf(const Record& soul, int levelsMore) {
  // Values are cut to whole numbers only after level and quality are multiplied in. At level 14
  // and quality 7 strength is 14, so magic defence comes to 38.5 and becomes 38.
  const double strength =
      (soul.whole("level") + levelsMore) * itemRecord(soul.whole("id")).number("quality") / highestQuality;
  Attributes values;
  std::transform(perLevel.begin(), perLevel.end(), values.begin(),
                 [strength](double each) { return static_cast<int>(each * strength); });
  return values;
}

int HolySouls::powerOf(const Record& soul) {
  const Attributes values = attributesOf(soul);
  ::Attributes all;
  // perLevel and types share one order, so index i means the same attribute in both.
  for (size_t i = 0; i < values.size(); ++i) all[types[i]] = values[i];
  return Strength::powerOf(all) * Lineups::size(RoleData::get().lineup());
}

bool HolySouls::bonusReached(const Record& soul) {
  return soul.whole("stars") >= ConfigData::get("st_soul", soul.whole("id")).whole("goal");
}

BattleHolySoul HolySouls::inBattle(const Record& soul) {
  const Record& row = ConfigData::get("st_soul", soul.whole("id"));
  // The stars, not the soul's own "level", go into battle as the level, in both places.
  const int level = std::max(1, soul.whole("stars"));
  return {row.whole("skill"), level, row.whole("begin"), level};
}

std::string HolySouls::attributeLine(const Attributes& values, size_t which, const char* between) {
  return Language::text("soul", "attribute" + std::to_string(which + 1)) + between + "+" +
         std::to_string(values[which]);
}

Reward HolySouls::priceOfLevel(const Record& soul) {
  // Going on from level 7 costs 1 feather, from level 8 it costs 2, from level 59 it costs 8.
  return {feather, 1 + soul.whole("level") / levelsPerFeather};
}

void HolySouls::raise(Record& soul) {
  const int level = soul.whole("level");
  if (level >= levelCap(soul)) {
    // At the cap the message depends on whether another star would help: level 10 with one star
    // can still go on, level 60 with six cannot.
    const bool all = soul.whole("stars") >= mostStars;
    return Notices::say(Language::text("soul", all ? "mostLevels" : "levelCapped"));
  }
  if (pay({priceOfLevel(soul)})) soul.set("level", level + 1);
}

Reward HolySouls::priceOfStar(const Record& soul) {
  return {fragment, fragmentsPerStar * soul.whole("stars")};
}

void HolySouls::addStar(Record& soul) {
  if (soul.whole("stars") >= mostStars) return Notices::say(Language::text("soul", "mostStars"));
  if (!pay({priceOfStar(soul)})) return;
  soul.add("stars", 1);
  const std::string& name = itemRecord(soul.whole("id")).text("name");
  Notices::say(Language::text("soul", "starsUp", {name, soul.text("stars")}));
}

const Record& HolySouls::techniqueOf(const Record& soul) {
  return ConfigData::get("st_technique", itemRecord(soul.whole("id")).whole("quality"));
}

int HolySouls::techniqueLevel(const Record& technique) {
  // A technique that has not been strengthened yet counts as level 1; strengthen() then stores 2.
  return std::max(1, RoleData::get().player_info.whole(levelName(technique)));
}

std::string HolySouls::techniqueEffect(const Record& technique) {
  std::string effect = technique.text("effect");
  if (const size_t place = effect.find("{}"); place != std::string::npos)
    effect.replace(place, 2, std::to_string(techniqueLevel(technique)));
  return effect;
}

std::vector<Reward> HolySouls::priceOfTechnique(int level) {
  // At level 1 it takes 3000 gold and 3 marks; at level 29, the last that can be raised, 87000 and
  // 87.
  return {{Items::gold, goldPerTechnique * level}, {Items::curseMark, marksPerTechnique * level}};
}

void HolySouls::strengthen(const Record& technique) {
  const int level = techniqueLevel(technique);
  if (level >= mostTechniqueLevels) return Notices::say(Language::text("soul", "mostTechnique"));
  if (pay(priceOfTechnique(level))) RoleData::get().player_info.set(levelName(technique), level + 1);
}
