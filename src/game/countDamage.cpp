#include "game/countDamage.h"

#include <algorithm>

#include "game/RoleData.h"

void countDamage(long long damage) {
  Record& player = RoleData::get().player_info;
  const auto done = static_cast<double>(damage);
  player.add("damage", done);
  player.set("best_damage", std::max(player.number("best_damage"), done));
}
