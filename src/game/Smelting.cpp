/*
 * Turns six slots of equipment into one new piece, or several such batches at once. materialsFor()
 * lists what the player owns that may go in, most() works out how many batches that list can fill,
 * and smelt() charges the chosen items and hands over the product.
 */
#include "game/Smelting.h"

#include <algorithm>
#include <map>

#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

std::vector<int> Smelting::materialsFor(int target) {
  const Record& row = ConfigData::get("st_smelt", target);
  std::vector<int> items;
  for (const Record& own : RoleData::get().items) {
    const Record& item = itemRecord(own.whole("id"));
    // The product itself is left out, so that it is not smelted into its own kind.
    if (item.text("kind") == "equip" && item.whole("quality") >= row.whole("quality") &&
        item.whole("id") != row.whole("item"))
      items.push_back(item.whole("id"));
  }
  return items;
}

int Smelting::most(int target) {
  const std::vector<int> items = materialsFor(target);
  auto canFill = [&items](int pieces) {
    size_t filled = 0;
    // An item fills one slot for each whole batch of it. With 13 and 7 owned, 3 pieces fill 4 + 2
    // = 6 slots, but 4 pieces fill only 3 + 1.
    for (int item : items) filled += static_cast<size_t>(RoleData::get().amount(item) / pieces);
    return filled >= slots;
  };
  int pieces = 0;
  // Builds the largest number that fits from its highest bit down. This works because more pieces
  // can never fill more slots.
  for (int step = 1 << 30; step > 0; step /= 2) {
    if (canFill(pieces + step)) pieces += step;
  }
  return std::max(1, pieces);
}

bool Smelting::smelt(int target, int pieces, const std::vector<int>& used) {
  if (used.size() < slots) {
    // Two empty slots at 5 pieces lack 10 items.
    const int left = static_cast<int>(slots - used.size()) * pieces;
    Notices::say(Language::text("church", "smeltShort", {std::to_string(left)}));
    return false;
  }
  std::map<int, int> amounts;
  // An item may lie in several slots; its amounts are summed so that it is charged as one: three
  // slots at 5 pieces cost 15.
  for (int item : used) amounts[item] += pieces;
  std::vector<Reward> price;
  for (auto [item, amount] : amounts) price.push_back({item, amount});
  if (!pay(price)) return false;
  giveRewards({{ConfigData::get("st_smelt", target).whole("item"), pieces}});
  return true;
}
