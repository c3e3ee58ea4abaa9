/*
 * Draws random rewards and hands them to the player. draw() mixes servants from servantOf() with
 * entries of "st_lot" and changes nothing the player has; receive() then books the result, turns
 * servants already owned into fragments, and opens the window. The random draws share one
 * generator.
 */
#include "app/Call/Summon.h"

#include <algorithm>
#include <iterator>
#include <random>

#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/welcome.h"
#include "fight/Random.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

// Checked anew for each draw: 120 in a thousand is 12 in a hundred.
constexpr int servantChance = 120;  // in a thousand
constexpr int soul = 39907;         // the item that every summons brings
constexpr int fragmentsForServant = 10;
constexpr int bestQuality = 7;

// The ninth slot bears another number.
constexpr const char* slots[] = {"ProjectNode_01", "ProjectNode_02", "ProjectNode_03", "ProjectNode_04",
                                 "ProjectNode_05", "ProjectNode_06", "ProjectNode_07", "ProjectNode_08",
                                 "ProjectNode_19", "ProjectNode_10"};
// An index from 0: a single reward lies in slots[2], which is "ProjectNode_03".
constexpr size_t middle = 2;

// Seeded once, on the first call. The reference matters: a copy would leave the shared state where
// it was and repeat numbers.
Random& luck() {
  static Random random{std::random_device{}()};
  return random;
}

}  // namespace

std::vector<Reward> Summon::draw(int times) {
  const ConfigData::Table& lots = ConfigData::table("st_lot");
  std::vector<Reward> drawn;
  bool servant = false;
  for (int i = 1; i <= times; ++i) {
    // If nine draws brought no servant, the tenth must. With no lots each draw is a servant, which
    // also keeps below() from being asked for a number out of none.
    const bool now = lots.empty() || luck().chance(servantChance) || (i == 10 && !servant);
    servant |= now;
    drawn.push_back(now ? servantOf(0)
                        : rewardOf(std::next(lots.begin(), luck().below(static_cast<int>(lots.size())))
                                       ->second.text("reward1")));
  }
  return drawn;
}

// The better ones come more rarely.
Reward Summon::servantOf(int career) {
  // Each servant goes into the hat 8 minus quality times: quality 7 once, quality 3 five times, so
  // the latter comes five times as often. Qualities must not exceed 8, or the count turns
  // negative. Servants with career 0 are left out, and an empty hat gives item 0.
  std::vector<int> hat;
  for (const auto& [id, servant] : ConfigData::table("st_servant")) {
    const int own = servant.whole("career");
    if (own && (!career || own == career))
      hat.insert(hat.end(), bestQuality + 1 - servant.whole("quality"), id);
  }
  return {hat.empty() ? 0 : hat[static_cast<size_t>(luck().below(static_cast<int>(hat.size())))]};
}

std::vector<Reward> Summon::priceOf(int call) {
  const Record& row = ConfigData::get("st_call", call);
  std::vector<Reward> price;
  // Reads price1, price2 and so on up to the first one missing, so a gap in the numbers ends the
  // price.
  for (int i = 1; row.has("price" + std::to_string(i)); ++i)
    price.push_back(rewardOf(row.text("price" + std::to_string(i))));
  return price;
}

// The rewards come by value, because duplicates are rewritten here and the window must show what
// they became.
void Summon::receive(std::vector<Reward> drawn, int diamonds, const std::function<void()>& again) {
  std::vector<int> fresh;
  for (Reward& reward : drawn) {
    const bool servant = ConfigData::get("st_servant", reward.item).has("id");
    if (servant && !Servants::find(reward.item)) {
      // Added at once, so that a second copy within the same draw counts as owned and becomes
      // fragments.
      Servants::add(reward.item);
      fresh.push_back(reward.item);
      continue;
    }
    if (servant) {
      const int fragment = Servants::fragmentOf(reward.item);
      // A servant without a fragment item brings ten souls instead, on top of the one soul that
      // each draw gives below.
      reward = {fragment ? fragment : soul, fragmentsForServant};
    }
    RoleData::get().gain(reward.item, reward.amount);
  }
  const int souls = static_cast<int>(drawn.size());
  Deeds::did("summon", souls);
  RoleData::get().gain(soul, souls);

  auto window = std::make_shared<ScreenLayer>("CallUIall/CallUIView_earn");
  Node& root = *window->uimap.root;
  fill(root, "Text_number_N", Language::text("call", "souls", {std::to_string(souls)}));
  for (const char* slot : slots) fill(root, slot, "-");
  // Rewards beyond the ten slots are still received above, but not shown.
  for (size_t i = 0; i < std::min(drawn.size(), std::size(slots)); ++i)
    fill(root, slots[drawn.size() == 1 ? middle : i],
         std::to_string(drawn[i].item) + " x" + std::to_string(drawn[i].amount));
  fill(root, "Text_diamondCost", again ? std::to_string(diamonds) : "-");
  for (const char* part : {"Button_again", "Image_diamond"}) window->uimap.at(part).setVisible(bool(again));
  // The button keeps a plain pointer: a shared one would have the window hold itself alive.
  window->uimap.at("Button_again").onTap([again, shown = window.get()] {
    shown->removeFromParent();
    again();
  });
  openWindow(window);
  for (int servant : fresh) welcome(servant);
}
