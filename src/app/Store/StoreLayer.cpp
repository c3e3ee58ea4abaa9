/*
 * Shows the goods of one store and one of its shelves. Three values decide what is seen: store_,
 * which counts from 1, shelf_, which counts from 0, and chosen_, the id of the marked goods. Taps
 * on tabs set them through choose(), and show() then draws tabs, counters and cells afresh from
 * Stores. Buying itself is left to a BuyLayer.
 */
#include "app/Store/StoreLayer.h"

#include <algorithm>

#include "app/Store/BuyLayer.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "game/Equipment.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Stores.h"
#include "game/Treasures.h"
#include "game/words.h"

namespace {

// In the order of the table "st_store".
constexpr const char* storeTabs[Stores::count] = {
    "CheckBox_store",      "CheckBox_arenaStore",       "CheckBox_assaultStore",       "CheckBox_churchStore",
    "CheckBox_trialStore", "CheckBox_associationStore", "CheckBox_associationStore_0", "CheckBox_invadeStore",
    "CheckBox_skinStore",  "CheckBox_kingwarStore"};
// The index is the shelf number that Stores takes, so the order must not change on its own.
constexpr const char* shelfTabs[Stores::shelves] = {"CheckBox_goods", "CheckBox_reward", "CheckBox_servant"};
// The index of "CheckBox_servant" in the list above.
constexpr int servantShelf = 2;

// Whether one of the player's servants waits for that piece of equipment.
bool canBeWorn(int item) {
  for (const Record& servant : RoleData::get().servants) {
    for (int slot = 1; slot <= Equipment::slots; ++slot) {
      // A slot that already wears the piece does not count; the first one that still waits for it
      // settles the answer.
      if (Equipment::item(servant, slot) == item && Equipment::state(servant, slot) != Equipment::State::Worn)
        return true;
    }
  }
  return false;
}

}  // namespace

StoreLayer::StoreLayer(const std::string& about) : ScreenLayer("StoreUIall/StoreUIView") {
  // The text holds the name of a tab and, if wanted, an item: "CheckBox_arenaStore 12" opens that
  // store on the shelf where item 12 belongs. The first word has to be there; if it names no tab,
  // store_ keeps its initial value.
  const std::vector<std::string> tabAndItem = words(about);
  if (tabAndItem.size() > 1) shelf_ = Stores::shelfOf(wholeOf(tabAndItem[1]));
  for (int i = 0; i < Stores::count; ++i) {
    // Tab 0 belongs to store 1. Another store starts at its first shelf, while a shelf tab keeps
    // the store.
    uimap.at(storeTabs[i]).onTap([this, i] { choose(i + 1, 0); });
    if (tabAndItem[0] == storeTabs[i]) store_ = i + 1;
  }
  for (int i = 0; i < Stores::shelves; ++i) uimap.at(shelfTabs[i]).onTap([this, i] { choose(store_, i); });
  uimap.at("Button_refresh").onTap([this] { Stores::refresh(store_); });
  uimap.at("Button_buyMoney").onTap([this] {
    // The name of the window and the item that it is about travel in one string.
    openWindow("ItemEarn " + std::to_string(Stores::currency(store_)));
  });
  fill(*uimap.root, "Image_baseMap_06", itemPicture(Stores::refreshItem));
  fill(*uimap.root, "Text_refresh_N", "1");
  follow([this] { show(); });
  // The tab of a store further down the list may lie out of sight when the window opens on it.
  uimap.at<ScrollView>("ScrollView").scrollTo(uimap.at(storeTabs[store_ - 1]));
}

// The tabs keep to the display's edge, which lies close to the goods on a narrow one.
void StoreLayer::place() {
  Node& tabs = uimap.at("ScrollView");
  // Takes back the shift of the last call before the base class places the nodes; otherwise the
  // shifts would add up with each call.
  tabs.setPosition(tabs.position() + Vec2{aside_, 0});
  ScreenLayer::place();
  float end = tabs.position().x + tabs.size().width;
  // Measured after the base class has placed both lists. Tabs that end at 300 beside goods that
  // begin at 280 move 20 to the left; tabs that end before the goods stay where they are.
  aside_ = std::max(0.0f, end - uimap.at("ScrollView_itemView").position().x);
  tabs.setPosition(tabs.position() - Vec2{aside_, 0});
}

void StoreLayer::choose(int store, int shelf) {
  store_ = store;
  shelf_ = shelf;
  // The mark belongs to the goods of the old shelf.
  chosen_ = 0;
  show();
  // Back to the start once show() has filled the list with the new goods.
  uimap.at<ScrollView>("ScrollView_itemView").scrollTo(0);
}

void StoreLayer::show() {
  for (int i = 0; i < Stores::count; ++i) uimap.at<CheckBox>(storeTabs[i]).setSelected(i + 1 == store_);
  for (int i = 0; i < Stores::shelves; ++i) uimap.at<CheckBox>(shelfTabs[i]).setSelected(i == shelf_);

  const int currency = Stores::currency(store_);
  // Gold and diamonds have counters of their own.
  uimap.at("Image_money").setVisible(!RoleData::currencyOf(currency));
  fill(*uimap.root, "Image_moneyIcon", itemPicture(currency));
  fill(*uimap.root, "Text_moneyAmount_N", std::to_string(RoleData::get().amount(currency)));
  fill(*uimap.root, "Text_time_N",
       Language::text("store", "refreshes",
                      {std::to_string(Stores::refreshesLeft()), std::to_string(Stores::refreshesADay())}));

  const std::vector<const Record*> goods = Stores::goods(store_, shelf_);
  // The cells hold on to the records themselves, not to this local list of pointers, which ends
  // with the method.
  growList(uimap.at<ScrollView>("ScrollView_itemView"), "StoreUIall/StoreUIView_item", goods.size(), 0,
           [&](Node& cell, size_t i) { fillCell(cell, *goods[i]); });
}

void StoreLayer::fillCell(Node& cell, const Record& goods) {
  const int item = goods.whole("item");
  const bool locked = Stores::locked(goods), owned = Treasures::has(item);
  // A treasure that the player has counts as sold out, however many are left in the store.
  const bool soldOut = owned || Stores::left(store_, goods) == 0;
  const std::string condition = Language::text("store", "vip", {goods.text("vip")});
  Layout map = KQutil::createMap(cell);
  // A lock outweighs the shelf: locked servants get the locked tile too.
  const char* tile = locked ? "unOpen" : shelf_ == servantShelf ? "servant_normal" : "commodity_normal";
  fill(cell, "Image_change", "UI/StoreUI/StoreUI_button_" + std::string(tile) + ".png");
  showItem(map.at("ProjectNode_icon"), item, {.amount = goods.whole("amount")});
  fill(cell, "Text_name", itemRecord(item).text("name"));
  fill(cell, "Image_cost", itemPicture(Stores::currency(store_)));
  fill(cell, "Text_price_N", std::to_string(Stores::price(store_, goods)));
  fill(cell, "Text_unlockState", condition);
  for (const char* mark : {"Image_baseMap_lock", "Text_unlockState", "Image_lock"})
    map.at(mark).setVisible(locked);
  map.at("Image_canWear").setVisible(canBeWorn(item));
  map.at("Image_select").setVisible(goods.whole("id") == chosen_);
  map.at("Image_blackCover").setVisible(soldOut);
  // The flags are those of this drawing; each later drawing wires the tap again with new ones.
  onPieceTap(cell, [this, &goods, locked, owned, soldOut, condition] {
    // Set before the checks, so a tap marks even goods that are locked or sold out.
    chosen_ = goods.whole("id");
    ::changed();
    // The lock is checked first: goods that are both locked and sold out name the condition.
    if (locked) return MoveMessage::show(condition);
    if (soldOut) return MoveMessage::show(Language::text("store", owned ? "hasTreasure" : "soldOut"));
    openWindow(std::make_shared<BuyLayer>(store_, goods));
  });
}
