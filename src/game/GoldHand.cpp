/*
 * Sells gold for diamonds: a purchase is cut to the uses left today, paid, counted, and then drawn
 * use by use. The gold arrives as one sum, while the factors stay in the game's state for
 * results().
 */
#include "game/GoldHand.h"

#include <algorithm>
#include <iterator>
#include <numeric>

#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/Vip.h"
#include "game/luck.h"

namespace {

// One entry is drawn for each use, so repeating a factor makes it likelier: 1 fills seven of the
// ten places.
constexpr int chances[] = {1, 1, 1, 1, 1, 1, 1, 2, 2, 5};

struct Results {
  std::vector<int> all;
};

}  // namespace

int GoldHand::used() {
  return Deeds::today("gold hand");
}

int GoldHand::usesADay() {
  return vip().whole("goldHand");
}

int GoldHand::usesLeft() {
  return std::max(0, usesADay() - used());
}

std::vector<int> GoldHand::use(int times) {
  // Asking for 10 with 3 left buys 3, and just those are paid.
  times = std::min(times, usesLeft());
  if (times == 0) {
    Notices::say(Language::text("pay", "noUses"));
    return {};
  }
  if (!pay({{Items::diamond, cost * times}})) return {};
  Deeds::did("gold hand", times);
  std::vector<int> factors;
  for (int i = 0; i < times; ++i) factors.push_back(chances[luck().below(std::size(chances))]);
  // Factors 1, 2 and 5 add up to 8, which brings 160000 gold.
  RoleData::get().gain(Items::gold, gold * std::accumulate(factors.begin(), factors.end(), 0));
  std::vector<int>& all = Game::state<Results>().all;
  // Inserted backwards, so that the last draw stands first; the returned list keeps the order of
  // drawing.
  all.insert(all.begin(), factors.rbegin(), factors.rend());
  return factors;
}

const std::vector<int>& GoldHand::results() {
  return Game::state<Results>().all;
}
