#include "game/HolySouls.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Strength.h"

namespace {

constexpr int feather = 30077, fragment = 30049;
constexpr int levelsPerStar = 10, fragmentsPerStar = 20, levelsPerFeather = 8;
constexpr std::array<double, 6> perLevel = {40, 6.5, 3, 2.75, 2.3, 1};  // of the highest quality
constexpr double highestQuality = 7;

std::string levelName(const Record& technique) {
  return "technique" + technique.text("id");
}

}  // namespace

Record& HolySouls::find(int id) {
  Record* own = RoleData::get().souls.find(id);
  return own ? *own : RoleData::get().souls.front();
}

int HolySouls::levelCap(const Record& soul) {
  return levelsPerStar * soul.whole("stars");
}

HolySouls::Attributes HolySouls::attributesOf(const Record& soul, int levelsMore) {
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
  for (size_t i = 0; i < values.size(); ++i) all[types[i]] = values[i];
  return Strength::powerOf(all);
}

bool HolySouls::bonusReached(const Record& soul) {
  return soul.whole("stars") >= ConfigData::get("st_soul", soul.whole("id")).whole("goal");
}

BattleHolySoul HolySouls::inBattle(const Record& soul) {
  const Record& row = ConfigData::get("st_soul", soul.whole("id"));
  const int level = std::max(1, soul.whole("stars"));
  return {row.whole("skill"), level, row.whole("begin"), level};
}

std::string HolySouls::attributeLine(const Attributes& values, size_t which, const char* between) {
  return Language::text("soul", "attribute" + std::to_string(which + 1)) + between + "+" +
         std::to_string(values[which]);
}

Reward HolySouls::priceOfLevel(const Record& soul) {
  return {feather, 1 + soul.whole("level") / levelsPerFeather};
}

Reward HolySouls::priceOfStar(const Record& soul) {
  return {fragment, fragmentsPerStar * soul.whole("stars")};
}

const Record& HolySouls::techniqueOf(const Record& soul) {
  return ConfigData::get("st_technique", itemRecord(soul.whole("id")).whole("quality"));
}

int HolySouls::techniqueLevel(const Record& technique) {
  return std::max(1, RoleData::get().player_info.whole(levelName(technique)));
}

void HolySouls::strengthen(const Record& technique) {
  RoleData::get().player_info.set(levelName(technique), techniqueLevel(technique) + 1);
}
