/*
 * Raises a servant's runes with gems. Level and growth are stored in the servant's own record
 * under numbered names, so the functions here need no state. grow checks the cap from highest,
 * pays the gem, then turns growth into levels at the cost that growthNeeded sets.
 */
#include "game/Runes.h"

#include <algorithm>

#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/luck.h"

namespace {

constexpr int levelsForABigOne = 5;                       // of the small ones together
constexpr int doublingQuality = 5, doublingChance = 200;  // thousandths, for gems from that quality on

std::string levelName(int rune) {
  return "rune" + std::to_string(rune);
}

std::string growthName(int rune) {
  return "growth" + std::to_string(rune);
}

}  // namespace

std::string Runes::picture(int rune) {
  return "UI/icon/fuwen/" + std::to_string(1000 + rune) + ".png";
}

int Runes::level(const Record& servant, int rune) {
  return servant.whole(levelName(rune));
}

int Runes::highest(const Record& servant, int rune) {
  // A servant that has begun anew keeps its runes.
  if (rune != big) return std::max(servant.whole("level"), level(servant, rune));
  // The big rune may have a fifth of the small ones' levels, rounded down: 10, 10, 10 and 9 make
  // 39, which allows 7.
  int levels = 0;
  for (int small = 1; small < big; ++small) levels += level(servant, small);
  return levels / levelsForABigOne;
}

int Runes::grown(const Record& servant, int rune) {
  return servant.whole(growthName(rune));
}

int Runes::growthNeeded(int level) {
  return 100 + 20 * level;
}

bool Runes::mayDouble(int gem) {
  return itemRecord(gem).whole("quality") >= doublingQuality;
}

bool Runes::grow(Record& servant, int rune, int gem) {
  const int before = level(servant, rune), most = highest(servant, rune);
  // Comes before the payment, so a capped rune uses up no gem.
  if (before >= most) {
    Notices::say(Language::text("hero", "runeCapped"));
    return false;
  }
  if (!pay({{gem, 1}})) return false;
  int gained = itemRecord(gem).whole("growth"), now = before;
  // 200 thousandths, so one gem in five of those that may double.
  if (mayDouble(gem) && luck().chance(doublingChance)) {
    gained *= 2;
    Notices::say(Language::text("hero", "runeCritical", {std::to_string(gained)}));
  }
  // Earlier growth is added after the doubling, so it is not doubled itself.
  gained += grown(servant, rune);
  // One gem can raise several levels: 250 at level 0 pays 100 and then 120, leaving 30 at level 2.
  for (; now < most && gained >= growthNeeded(now); ++now) gained -= growthNeeded(now);
  servant.set(levelName(rune), now);
  // At the cap, growth is kept up to one full level and the rest is lost.
  servant.set(growthName(rune), std::min(gained, growthNeeded(now)));
  return now > before;
}
