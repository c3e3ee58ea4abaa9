/*
 * Lets the player choose how many times to buy one row of a store's goods. The buttons pass their
 * steps to change(), which keeps times_ within the stock and shows number and price. The window
 * holds a reference to the goods, so that record has to outlive it.
 */
#include "app/Store/BuyLayer.h"

#include <algorithm>

#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Stores.h"

BuyLayer::BuyLayer(int store, const Record& goods)
    : ScreenLayer("StoreUIall/StoreUIView_buy"), store_(store), goods_(goods) {
  const int item = goods.whole("item");
  showItem(uimap.at("ProjectNode_itemIcon"), item, {.amount = goods.whole("amount")});
  fill(*uimap.root, "Text_itemName_N", itemRecord(item).text("name"));
  fill(*uimap.root, "Text_itemIllustrate_N", itemRecord(item).text("text"));
  fill(*uimap.root, "Image_baseMap_07", itemPicture(Stores::currency(store)));
  const std::pair<const char*, int> steps[] = {
      {"Button_minus_0", -10}, {"Button_minus", -1}, {"Button_plus", 1}, {"Button_plus_0", 10}};
  // Each action gets its own copy of the step, as the loop variable is gone by the time of a tap.
  for (auto [name, by] : steps) uimap.at(name).onTap([this, by = by] { change(by); });
  uimap.at("Button_buy").onTap([this] {
    // A purchase that fails leaves the window open with the chosen number.
    if (Stores::buy(store_, goods_, times_)) close();
  });
  follow([this, item] {
    fill(*uimap.root, "Text_itemAccountNumber_N", std::to_string(RoleData::get().amount(item)));
    fill(*uimap.root, "Text_buyTime_N",
         Language::text("store", "left", {std::to_string(Stores::left(store_, goods_))}));
    // A step of 0 keeps the number but checks it against the stock again, which may have shrunk,
    // and renews the price.
    change(0);
  });
}

void BuyLayer::change(int by) {
  // With 7 left, 5 plus 10 becomes 7, and 5 minus 10 becomes 1. The inner max keeps the upper
  // limit from falling below the lower one, which clamp does not allow; with nothing left the
  // number stays at 1.
  times_ = std::clamp(times_ + by, 1, std::max(1, Stores::left(store_, goods_)));
  fill(*uimap.root, "AtlasLabel_number", std::to_string(times_));
  fill(*uimap.root, "Text_itemPriceNumber_N", std::to_string(times_ * Stores::price(store_, goods_)));
}
