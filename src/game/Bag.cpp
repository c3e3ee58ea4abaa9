/*
 * Tells what an item of the bag can be used for and what it sells at, and carries the use out.
 * Selling, stamina and choices first pay with the item and give something only when pay()
 * succeeds. Selling and stamina share turnInto(), which differs only in what comes out and how
 * much.
 */
#include "game/Bag.h"

#include <algorithm>
#include <limits>

#include "game/Items.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Stores.h"
#include "game/Treasures.h"

namespace {

constexpr int partPaid = 10;  // of what somebody's fragment costs

// Each into so many of the other item; what would bring more than can be counted stays in the bag.
void turnInto(int other, int each, Reward items) {
  // At 1000 each, no more than 2147483 items are turned at once, as the product must fit an int.
  // The max keeps a value of 0 from dividing.
  items.amount = std::min(items.amount, std::numeric_limits<int>::max() / std::max(1, each));
  if (pay({items})) giveRewards({{other, each * items.amount}});
}

}  // namespace

Bag::Use Bag::useOf(int item) {
  const Record& record = itemRecord(item);
  // The first column found wins, so an item with both "makes" and "power" counts as a fragment.
  return record.has("exp")       ? Use::Experience
         : record.has("choice1") ? Use::Choice
         : record.has("makes")   ? Use::Fragment
         : record.has("power")   ? Use::Stamina
                                 : Use::None;
}

bool Bag::usable(int item) {
  const Use use = useOf(item);
  if (use != Use::Fragment) return use != Use::None;
  const Record& record = itemRecord(item);
  // Other fragments are not used from the bag, and these only once enough are there.
  return record.text("kind") == "equipFragment" && RoleData::get().amount(item) >= record.whole("needed");
}

int Bag::priceOf(int item) {
  const Record& record = itemRecord(item);
  if (record.text("kind") == "treasure" && !Treasures::worn(item)) return 0;  // waits for its servant
  // A servant's fragment worth 250 sells for 25.
  return record.text("kind") == "servantFragment" ? Stores::worth(item) / partPaid : record.whole("price");
}

void Bag::sell(int item, int amount) {
  turnInto(Items::gold, priceOf(item), {item, amount});
}

void Bag::restoreStamina(int item, int amount) {
  turnInto(Items::stamina, itemRecord(item).whole("power"), {item, amount});
}

void Bag::teach(int item, int amount, int servant) {
  // If the servant is not found, the items stay in the bag.
  if (Record* pupil = Servants::find(servant))
    Servants::teach(*pupil, itemRecord(item).number("exp"), {item, amount});
}

void Bag::choose(int box, int place) {
  if (pay({{box, 1}})) giveRewards({rewardOf(itemRecord(box).text("choice" + std::to_string(place)))});
}
