#include "game/Gifts.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"

namespace {

constexpr int gem = 30004, point = 39903;  // items

// Gifts that nobody has raised have no level.
std::string levelName(int career, int gift) {
  return "gift" + std::to_string(career) + '_' + std::to_string(gift);
}

}  // namespace

// The classes learn the same gifts, each in an order of its own.
const Record& Gifts::row(int career, int gift) {
  const int rows = std::max(1, static_cast<int>(ConfigData::table("st_gift").size()));
  return ConfigData::get("st_gift", (gift + career - 2) % rows + 1);
}

int Gifts::level(int career, int gift) {
  return RoleData::get().player_info.whole(levelName(career, gift));
}

bool Gifts::isOpen(int career, int gift) {
  return gift == 1 || level(career, gift - 1) >= levelsForNext;
}

std::vector<Reward> Gifts::priceOf(int level) {
  return {{gem, 1 + level / 2}, {point, 1 + level / 3}, {Items::gold, 3000 * (level + 1)}};
}

void Gifts::raise(int career, int gift) {
  const int now = level(career, gift);
  if (now == mostLevels) return Notices::say(Language::text("church", "highest"));
  if (pay(priceOf(now))) RoleData::get().player_info.set(levelName(career, gift), now + 1);
}

std::string Gifts::gain(const Record& gift, int level) {
  return gift.text("effect") + " +" + std::to_string(level * gift.whole("step"));
}
