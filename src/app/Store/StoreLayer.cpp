#include "app/Store/StoreLayer.h"

#include <algorithm>
#include <map>

#include "app/KQutil.h"
#include "app/Store/BuyLayer.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Vip.h"

namespace {

// The table "st_goods" counts the stores from 1 in this order.
struct Store {
  const char* tab;
  int currency;  // an item
} const stores[] = {
    {"CheckBox_store", 1},
    {"CheckBox_arenaStore", 30047},
    {"CheckBox_assaultStore", 39912},
    {"CheckBox_churchStore", 39907},
    {"CheckBox_trialStore", 39910},
    {"CheckBox_associationStore", 39911},
    {"CheckBox_associationStore_0", 2},
    {"CheckBox_invadeStore", 39912},
    {"CheckBox_skinStore", 2},
    {"CheckBox_kingwarStore", 39910},
};

struct Shelf {
  const char* tab;
  std::vector<std::string> kinds;  // of the items that lie there
};
const std::vector<Shelf> shelves = {{"CheckBox_goods", {"prop"}},
                                    {"CheckBox_reward", {"equip", "equipFragment", "treasure"}},
                                    {"CheckBox_servant", {"servantFragment"}}};

constexpr size_t places = 8;  // on a shelf; a refresh brings the next goods
constexpr int refreshItem = 30029;

// Of this session.
std::map<size_t, int> refreshes;  // by store
std::map<int, int> bought;        // by goods

int refreshesUsed() {
  int used = 0;
  for (const auto& [store, times] : refreshes) used += times;
  return used;
}

std::vector<const Record*> goodsOf(size_t store, size_t shelf) {
  const std::vector<std::string>& kinds = shelves[shelf].kinds;
  std::vector<const Record*> goods;
  for (const auto& [id, row] : ConfigData::table("st_goods")) {
    const std::string& kind = itemRecord(row.whole("item")).text("kind");
    if (row.whole("store") == static_cast<int>(store) + 1 &&
        std::find(kinds.begin(), kinds.end(), kind) != kinds.end())
      goods.push_back(&row);
  }
  if (goods.size() <= places) return goods;
  std::rotate(goods.begin(), goods.begin() + refreshes[store] * places % goods.size(), goods.end());
  goods.resize(places);
  return goods;
}

}  // namespace

StoreLayer::StoreLayer(const std::string& tab) : ScreenLayer("StoreUIall/StoreUIView") {
  size_t first = 0;
  for (size_t i = 0; i < std::size(stores); ++i) {
    uimap.at(stores[i].tab).onTap([this, i] { showStore(i); });
    if (tab == stores[i].tab) first = i;
  }
  for (size_t i = 0; i < shelves.size(); ++i) uimap.at(shelves[i].tab).onTap([this, i] { showShelf(i); });
  uimap.at("Button_refresh").onTap([this] { refresh(); });
  uimap.at("Button_buyMoney").onTap([this] {
    openWindow("ItemEarn " + std::to_string(stores[store_].currency));
  });
  fill(*uimap.root, "Image_baseMap_06", itemPicture(refreshItem));
  fill(*uimap.root, "Text_refresh_N", "1");
  showStore(first);
  follow([this] { showOwned(); });
  uimap.at<ScrollView>("ScrollView").scrollTo(uimap.at(stores[first].tab));
}

// The tabs keep to the display's edge, which lies close to the goods on a narrow one.
void StoreLayer::place() {
  Node& tabs = uimap.at("ScrollView");
  tabs.setPosition(tabs.position() + Vec2{aside_, 0});
  ScreenLayer::place();
  float end = tabs.position().x + tabs.size().width;
  aside_ = std::max(0.0f, end - uimap.at("ScrollView_itemView").position().x);
  tabs.setPosition(tabs.position() - Vec2{aside_, 0});
}

void StoreLayer::showStore(size_t store) {
  store_ = store;
  for (size_t i = 0; i < std::size(stores); ++i) uimap.at<CheckBox>(stores[i].tab).setSelected(i == store);
  showOwned();
  showShelf(0);
}

void StoreLayer::showShelf(size_t shelf) {
  shelf_ = shelf;
  for (size_t i = 0; i < shelves.size(); ++i) uimap.at<CheckBox>(shelves[i].tab).setSelected(i == shelf);
  std::vector<const Record*> goods = goodsOf(store_, shelf);
  growList(uimap.at<ScrollView>("ScrollView_itemView"), "StoreUIall/StoreUIView_item", goods.size(), 0,
           [&](Node& cell, size_t i) { fillCell(cell, *goods[i]); });
  int day = vip().whole("refresh");
  fill(*uimap.root, "Text_time_N",
       Language::text("store", "refreshes", {std::to_string(day - refreshesUsed()), std::to_string(day)}));
}

// Gold and diamonds have counters of their own.
void StoreLayer::showOwned() {
  int currency = stores[store_].currency;
  bool own = itemRecord(currency).text("kind") != "currency";
  uimap.at("Image_money").setVisible(own);
  fill(*uimap.root, "Image_moneyIcon", itemPicture(currency));
  fill(*uimap.root, "Text_moneyAmount_N", std::to_string(RoleData::get().amount(currency)));
}

void StoreLayer::fillCell(Node& cell, const Record& goods) {
  int id = goods.whole("id"), item = goods.whole("item"), currency = stores[store_].currency;
  int left = goods.whole("limit") - bought[id], level = goods.whole("vip");
  bool locked = vipLevel() < level;
  Layout map = KQutil::createMap(cell);
  showItem(map.at("ProjectNode_icon"), item, {.amount = goods.whole("amount")});
  fill(cell, "Text_name", itemRecord(item).text("name"));
  fill(cell, "Image_cost", itemPicture(currency));
  fill(cell, "Text_price_N", goods.text("price"));
  fill(cell, "Text_unlockState", Language::text("store", "vip", {std::to_string(level)}));
  for (const char* mark : {"Image_baseMap_lock", "Text_unlockState", "Image_lock"})
    map.at(mark).setVisible(locked);
  for (const char* mark : {"Image_canWear", "Image_select"}) map.at(mark).setVisible(false);
  map.at("Image_blackCover").setVisible(left <= 0);
  onPieceTap(cell, [this, &goods, currency, left, level, locked, id] {
    if (locked) return MoveMessage::show(Language::text("store", "vip", {std::to_string(level)}));
    if (left <= 0) return MoveMessage::show(Language::text("store", "soldOut"));
    openWindow(std::make_shared<BuyLayer>(goods, currency, left, [this, id](int times) {
      bought[id] += times;
      showShelf(shelf_);
    }));
  });
}

void StoreLayer::refresh() {
  if (refreshesUsed() >= vip().whole("refresh"))
    return MoveMessage::show(Language::text("store", "noRefreshes"));
  if (RoleData::get().amount(refreshItem) == 0) return openWindow("ItemEarn " + std::to_string(refreshItem));
  RoleData::get().gain(refreshItem, -1);
  ++refreshes[store_];
  for (const auto& [id, goods] : ConfigData::table("st_goods")) {
    if (goods.whole("store") == static_cast<int>(store_) + 1) bought.erase(id);
  }
  showShelf(shelf_);
}
