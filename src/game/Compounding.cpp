/*
 * Weighs two ways of making an item: a full set of its fragments, or the parts and gold of its
 * "st_compound" row. Parts and gold both ask ofFragments which way holds now, so the answer
 * follows the player's bag and may change once something is paid.
 */
#include "game/Compounding.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Treasures.h"

namespace {

bool owns(const Reward& part) {
  return RoleData::get().amount(part.item) >= part.amount;
}

Reward fragmentsOf(int item) {
  const int fragment = Servants::fragmentOf(item);
  return {fragment, itemRecord(fragment).whole("needed")};
}

// A fragment id of 0 means there are none, and the item then goes by its table row.
bool ofFragments(int item) {
  const Reward fragments = fragmentsOf(item);
  return fragments.item && owns(fragments);
}

}  // namespace

std::vector<Reward> Compounding::partsOf(int item) {
  if (ofFragments(item)) return {fragmentsOf(item)};
  return rewardsOf(ConfigData::get("st_compound", item), "part");
}

int Compounding::goldFor(int item) {
  return ofFragments(item) ? 0 : ConfigData::get("st_compound", item).whole("gold");
}

bool Compounding::hasParts(int item) {
  const std::vector<Reward> parts = partsOf(item);
  // all_of is true for an empty list, so without the first test whatever cannot be made would
  // count as ready.
  return !parts.empty() && std::all_of(parts.begin(), parts.end(), owns);
}

bool Compounding::make(int item) {
  std::vector<Reward> price = partsOf(item);
  if (price.empty()) return false;
  if (Treasures::has(item)) {
    Notices::say(Language::text("store", "hasTreasure"));
    return false;
  }
  // The gold is asked for before paying, because ofFragments may answer differently once the
  // fragments are spent.
  if (const int gold = goldFor(item)) price.push_back({Items::gold, gold});
  if (!pay(price)) return false;
  giveRewards({{item}});
  return true;
}
