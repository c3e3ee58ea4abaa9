#include "game/GoldHand.h"

#include <iterator>
#include <numeric>
#include <random>

#include "fight/Random.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/Vip.h"

namespace {

constexpr int luck[] = {1, 1, 1, 1, 1, 1, 1, 2, 2, 5};

}  // namespace

int GoldHand::used() {
  return Deeds::today("gold hand");
}

int GoldHand::usesADay() {
  return vip().whole("goldHand");
}

std::vector<int> GoldHand::use(int times) {
  if (used() + times > usesADay()) {
    Notices::say(Language::text("pay", "noUses"));
    return {};
  }
  if (!pay({{Items::diamond, cost * times}})) return {};
  Deeds::did("gold hand", times);
  static Random random{std::random_device{}()};
  std::vector<int> factors;
  for (int i = 0; i < times; ++i) factors.push_back(luck[random.below(std::size(luck))]);
  RoleData::get().gain(Items::gold, gold * std::accumulate(factors.begin(), factors.end(), 0));
  return factors;
}
