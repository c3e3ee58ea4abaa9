/*
 * Carries experience up the level table: growthOf() works on a copy and train() writes its result
 * back to the record.
 */
#include "game/Growth.h"

#include <algorithm>
#include <cmath>

#include "game/ConfigData.h"

namespace {

double needed(int level) {
  return ConfigData::get("st_player_level_config", level).number("exp");
}

}  // namespace

Growth growthOf(const Record& who, double gained) {
  Growth growth;
  growth.level = std::max(1, who.whole("level"));
  growth.exp = who.number("exp") + std::floor(gained);
  growth.needed = needed(growth.level);
  // With 250 gathered, 100 needed now and 200 on the next level, one level is gained and 150 stay.
  // A next need of 0 marks the last level and ends the climb.
  for (double next; growth.exp >= growth.needed && (next = needed(growth.level + 1)) > 0;
       growth.needed = next) {
    growth.exp -= growth.needed;
    ++growth.level;
  }
  // Matters on the last level alone, where the surplus is dropped.
  growth.exp = std::min(growth.exp, growth.needed);
  return growth;
}

bool onLastLevel(const Record& who) {
  return needed(who.whole("level") + 1) == 0;
}

void train(Record& who, double gained) {
  Growth growth = growthOf(who, gained);
  who.set("level", growth.level);
  who.set("exp", growth.exp);
}
