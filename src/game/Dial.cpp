/*
 * Sells turns of a weighted dial. A turn is paid first, then each draw picks a slot, gives its
 * reward to the player and goes to the front of the gains kept in the game's state, while the
 * points go through Deeds.
 */
#include "game/Dial.h"

#include <map>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/RoleData.h"
#include "game/luck.h"

namespace {

constexpr int one = 50, ten = 450;  // diamonds
constexpr int pointsPerTurn = 10;
constexpr size_t gainsKept = 8;
constexpr const char* freeTurn = "dial";

struct Gains {
  std::vector<Reward> all;
};

// With weights 10, 30 and 60 a draw of 25 leaves 15 after the first slot and -15 after the second,
// which is the one drawn.
int drawSlot() {
  const ConfigData::Table& slots = ConfigData::table("st_dial");
  int all = 0;
  for (const auto& [id, slot] : slots) all += slot.whole("weight");
  int left = luck().below(all);
  for (const auto& [id, slot] : slots) {
    left -= slot.whole("weight");
    if (left < 0) return id;
  }
  return 1;
}

}  // namespace

int Dial::price(int turns) {
  return turns > 1 ? ten : Calendar::done(freeTurn) ? one : 0;
}

int Dial::points() {
  return Deeds::thisWeek("dial point");
}

Dial::Turned Dial::turn(int times) {
  const int cost = price(times);
  if (!pay({{Items::diamond, cost}})) return {};
  // Only a turn that cost nothing uses up the free one, so the price has to be taken before this
  // count changes it.
  if (cost == 0) Calendar::count(freeTurn);
  Deeds::did("dial point", times * pointsPerTurn);
  std::vector<Reward>& latest = Game::state<Gains>().all;
  std::map<int, int> amounts;
  Turned turned;
  for (int i = 0; i < times; ++i) {
    turned.slot = drawSlot();
    const Reward reward = rewardOf(ConfigData::get("st_dial", turned.slot).text("reward1"));
    RoleData::get().gain(reward.item, reward.amount);
    latest.insert(latest.begin(), reward);
    // Adds up equal items: 100 and 50 of one item are shown as a single 150, and the list is in
    // the order of item ids.
    amounts[reward.item] += reward.amount;
  }
  if (latest.size() > gainsKept) latest.resize(gainsKept);
  for (auto [item, amount] : amounts) turned.won.push_back({item, amount});
  return turned;
}

const std::vector<Reward>& Dial::gains() {
  return Game::state<Gains>().all;
}
