/*
 * Keeps the level of each gift as a field of the player's record and derives the rest from it:
 * what is open, what the next level costs and what a reset gives back. A price depends on the
 * level alone, so the total spent is added up anew from the levels and is stored nowhere.
 */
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
  // Career 2 and gift 7 give "gift2_7"; the underscore keeps 1 and 12 apart from 11 and 2.
  return "gift" + std::to_string(career) + '_' + std::to_string(gift);
}

}  // namespace

// The classes learn the same gifts, each in an order of its own.
const Record& Gifts::row(int career, int gift) {
  // At least 1, as an empty table would otherwise make the remainder below divide by zero. With 20
  // rows, career 3 and gift 20 give 21 % 20 + 1, row 2.
  const int rows = std::max(1, static_cast<int>(ConfigData::table("st_gift").size()));
  return ConfigData::get("st_gift", (gift + career - 2) % rows + 1);
}

int Gifts::level(int career, int gift) {
  return RoleData::get().player_info.whole(levelName(career, gift));
}

// As the arrows of the tree show, and without one after the gift before it.
int Gifts::opener(int gift) {
  switch (gift) {
    case 4: return 1;
    case 5: return 2;
    case 11: return 6;
    case 18: return 16;
    case 19: return 17;
    // Gift 1 comes out as 0, which isOpen() takes as nothing to wait for.
    default: return gift - 1;
  }
}

bool Gifts::isOpen(int career, int gift) {
  return !opener(gift) || level(career, opener(gift)) >= levelsForNext;
}

std::vector<Reward> Gifts::priceOf(int level) {
  // The level is the one already reached: from 5 to 6 it takes 3 gems, 2 points and 18000 gold.
  // spent() adds prices up by position, so the parts must keep the same order at all levels.
  return {{gem, 1 + level / 2}, {point, 1 + level / 3}, {Items::gold, 3000 * (level + 1)}};
}

void Gifts::raise(int career, int gift) {
  const int now = level(career, gift);
  if (now == mostLevels) return Notices::say(Language::text("church", "highest"));
  if (pay(priceOf(now))) RoleData::get().player_info.set(levelName(career, gift), now + 1);
}

bool Gifts::canRaise(int career) {
  for (int gift = 1; gift <= count; ++gift) {
    const int now = level(career, gift);
    if (now == mostLevels || !isOpen(career, gift)) continue;
    const std::vector<Reward> price = priceOf(now);
    if (std::all_of(price.begin(), price.end(),
                    [](const Reward& part) { return RoleData::get().amount(part.item) >= part.amount; }))
      return true;
  }
  return false;
}

std::vector<Reward> Gifts::spent(int career) {
  std::vector<Reward> all = priceOf(0);
  // The price was fetched just for its items; the sums start from nothing.
  for (Reward& part : all) part.amount = 0;
  for (int gift = 1; gift <= count; ++gift) {
    // A gift on level 3 cost the prices of levels 0, 1 and 2, which makes 1 + 1 + 2 = 4 gems.
    for (int before = 0; before < level(career, gift); ++before) {
      const std::vector<Reward> price = priceOf(before);
      for (size_t i = 0; i < price.size(); ++i) all[i].amount += price[i].amount;
    }
  }
  // Any level costs at least one gem, so a first sum of 0 means that nothing was raised.
  return all.front().amount ? all : std::vector<Reward>();
}

void Gifts::reset(int career) {
  // Has to be summed before the levels are removed, since it is computed from them.
  const std::vector<Reward> back = spent(career);
  if (back.empty()) return Notices::say(Language::text("church", "noGift"));
  if (!pay({{Items::diamond, resetPrice}})) return;
  for (int gift = 1; gift <= count; ++gift) RoleData::get().player_info.remove(levelName(career, gift));
  giveRewards(back);
}

std::string Gifts::gain(const Record& gift, int level) {
  return gift.text("effect") + " +" + std::to_string(level * gift.whole("step"));
}
