#include "app/Store/BuyLayer.h"

#include <algorithm>
#include <utility>

#include "app/shared/Rewards.h"
#include "game/Language.h"
#include "game/RoleData.h"

BuyLayer::BuyLayer(const Record& goods, int currency, int left, std::function<void(int)> bought)
    : ScreenLayer("StoreUIall/StoreUIView_buy"),
      goods_(goods),
      currency_(currency),
      left_(left),
      bought_(std::move(bought)) {
  int item = goods.whole("item");
  showItem(uimap.at("ProjectNode_itemIcon"), item, {.amount = goods.whole("amount")});
  fill(*uimap.root, "Text_itemName_N", itemRecord(item).text("name"));
  fill(*uimap.root, "Text_itemIllustrate_N", itemRecord(item).text("text"));
  fill(*uimap.root, "Text_itemAccountNumber_N", std::to_string(RoleData::get().amount(item)));
  fill(*uimap.root, "Text_buyTime_N", Language::text("store", "left", {std::to_string(left)}));
  fill(*uimap.root, "Image_baseMap_07", itemPicture(currency));
  const std::pair<const char*, int> steps[] = {
      {"Button_minus_0", -10}, {"Button_minus", -1}, {"Button_plus", 1}, {"Button_plus_0", 10}};
  for (auto [name, by] : steps) uimap.at(name).onTap([this, by = by] { change(by); });
  uimap.at("Button_buy").onTap([this] { buy(); });
  change(0);
}

void BuyLayer::change(int by) {
  times_ = std::clamp(times_ + by, 1, left_);
  fill(*uimap.root, "AtlasLabel_number", std::to_string(times_));
  fill(*uimap.root, "Text_itemPriceNumber_N", std::to_string(times_ * goods_.whole("price")));
}

void BuyLayer::buy() {
  if (!pay({{currency_, times_ * goods_.whole("price")}})) return;
  close();
  bought_(times_);
  giveRewards({{goods_.whole("item"), times_ * goods_.whole("amount")}});
}
