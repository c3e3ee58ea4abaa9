/*
 * Keeps an amount between 1 and what the player owns, and hands it to the given function when the
 * player confirms. The count owned is read once, on opening. Layouts for selling and for using
 * share this code, so buttons are looked up by name and absent ones are skipped.
 */
#include "app/Bag/AmountLayer.h"

#include <algorithm>
#include <utility>

#include "app/shared/Pieces.h"
#include "game/Bag.h"
#include "game/Language.h"
#include "game/RoleData.h"

AmountLayer::AmountLayer(const std::string& layout, int item, std::function<void(int)> confirm)
    : ScreenLayer(layout), confirm_(std::move(confirm)), item_(item), owned_(RoleData::get().amount(item)) {
  fill(*uimap.root, "ProjectNode_itemIcon", std::to_string(item));
  fill(*uimap.root, "Text_equipmentName_N", itemRecord(item).text("name"));
  // Button_all simply adds everything owned and lets change() cut it back: with 7 owned and 3
  // chosen, 10 becomes 7.
  const std::pair<const char*, int> steps[] = {
      {"Button_minus", -1},  {"Button_plus", 1},  {"Button_all", owned_}, {"Button_minus10", -10},
      {"Button_minus1", -1}, {"Button_plus1", 1}, {"Button_plus10", 10}};
  for (auto [name, by] : steps) {
    if (Node* button = uimap[name]) button->onTap([this, by = by] { change(by); });
  }
  for (const char* name : {"Button_sale", "Button_use"}) {
    if (Node* button = uimap[name]) {
      button->onTap([this] {
        // The layer closes before confirm_ runs, as that function may open the next window, such
        // as BagLayer's choice of a servant.
        close();
        confirm_(amount_);
      });
    }
  }
  change(0);
}

void AmountLayer::change(int by) {
  // The inner max keeps the upper bound from falling below 1, which std::clamp does not allow;
  // with none owned the amount stays 1.
  amount_ = std::clamp(amount_ + by, 1, std::max(1, owned_));
  fill(*uimap.root, "Text_saleNumber_N", std::to_string(amount_));
  // The 1LL makes the product 64 bits wide: 50000 pieces at 50000 each come to 2500000000, too
  // much for a 32-bit int.
  fill(*uimap.root, "Text_salePriceNumber_N", std::to_string(1LL * amount_ * Bag::priceOf(item_)));
  fill(*uimap.root, "Text_have_N", Language::text("bag", "owned", {std::to_string(owned_)}));
  fill(*uimap.root, "Text_use_N", Language::text("bag", "use", {std::to_string(amount_)}));
}
