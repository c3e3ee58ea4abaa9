#include "game/Bag.h"

#include "game/Items.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/Servants.h"

Bag::Use Bag::useOf(int item) {
  const Record& record = itemRecord(item);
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
  return record.text("kind") == "equipFragment" && RoleData::get().amount(item) >= record.whole("needed");
}

void Bag::sell(int item, int amount) {
  if (pay({{item, amount}})) giveRewards({{Items::gold, itemRecord(item).whole("price") * amount}});
}

void Bag::restoreStamina(int item, int amount) {
  if (pay({{item, amount}})) giveRewards({{Items::stamina, itemRecord(item).whole("power") * amount}});
}

void Bag::teach(int item, int amount, int servant) {
  Record* pupil = Servants::find(servant);
  if (pupil && pay({{item, amount}})) Servants::teach(*pupil, itemRecord(item).number("exp") * amount);
}

void Bag::choose(int box, int place) {
  if (pay({{box, 1}})) giveRewards({rewardOf(itemRecord(box).text("choice" + std::to_string(place)))});
}
