/*
 * Lists the items of one tab in a grid and shows one of them in detail, with buttons to sell it
 * and to use it. A refresh through follow() runs showKind(), which rebuilds the grid and ends in
 * choose(), so the details keep up with the grid. The members tab_ and item_ carry the selection
 * over from one refresh to the next. What the second button does depends on Bag::useOf(), from a
 * question about the amount to another screen.
 */
#include "app/Bag/BagLayer.h"

#include <algorithm>
#include <map>
#include <utility>

#include "app/Bag/AmountLayer.h"
#include "app/Bag/ChoiceLayer.h"
#include "app/shared/CurrencyBar.h"
#include "app/shared/KQutil.h"
#include "app/shared/PickServantLayer.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/makeRoom.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/ScrollView.h"
#include "game/Bag.h"
#include "game/Compounding.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/words.h"

namespace {

// The tabs by the word in their nodes' names, with the kinds of items below them.
const std::map<std::string, std::vector<std::string>> tabs = {
    {"equipment", {"equip"}},
    {"item", {"prop"}},
    {"fragment", {"equipFragment", "servantFragment"}},
    {"baoju", {"treasure"}},
};

constexpr size_t columns = 4;
constexpr float step = 102, left = 62, top = 55, iconScale = 0.9f;
constexpr float ownedRoom = 45;  // between the words around the number

// A plain node stands in for a button: its picture, its words and how it looks while held.
void makeButton(Layout& map, const std::string& name, std::function<void()> action) {
  Node &face = map.at("Image_" + name + "_normal"), &held = map.at("Image_" + name + "_press");
  auto* button = map.at("Node_" + name).make<Button>();
  button->setSize(face.size());
  button->setPosition(face.position());
  // The held picture becomes the button's first child, and the press handler below relies on that
  // by taking children().front(). Its position now counts from the button's corner, so half the
  // size centres it: 120 by 50 gives 60 and 25.
  KQutil::changeParent(held, *button);
  held.setPosition({face.size().width / 2, face.size().height / 2});
  button->onPressChange([](Control& control) { control.children().front()->setVisible(control.pressed()); });
  button->onTap(std::move(action));
  // Loops over a copy of the children, so it does not depend on what setDrawingOrder does to the
  // parent's own list.
  for (const NodePtr& child : std::vector<NodePtr>(button->parent()->children()))
    if (dynamic_cast<Label*>(child.get())) child->setDrawingOrder(1);  // stays legible
}

}  // namespace

BagLayer::BagLayer(const std::string& about) : ScreenLayer("BagUIall/BagUIView") {
  // The text holds a tab and perhaps an id, as in "item 12". The first word must be a key of tabs,
  // since showKind() looks it up with at(), which throws for any other.
  const std::vector<std::string> tabAndItem = words(about);
  tab_ = tabAndItem[0];
  if (tabAndItem.size() > 1) item_ = wholeOf(tabAndItem[1]);
  for (const auto& [tab, kinds] : tabs)
    uimap.at("Image_" + tab + "_normal").onTap([this, tab = tab] {
      showKind(tab);
      // Only a tap on a tab returns to the top; the refresh below calls showKind() without it.
      uimap.at<ScrollView>("ScrollView_cailiao").scrollTo(0);
    });
  uimap.at("Button_buyPower").onTap([] { openWindow("StoreUIall/StoreUIView"); });  // the herbs lie here
  makeButton(uimap, "button01", [this] { sell(); });
  makeButton(uimap, "button02", [this] { useOrExplain(); });
  follow([this] { showKind(tab_); });
}

void BagLayer::showKind(const std::string& tab) {
  // On a refresh the argument is tab_ itself, so this may assign the string to itself, which
  // std::string allows.
  tab_ = tab;
  for (const auto& [name, kinds] : tabs) uimap.at("Image_" + name + "_press").setVisible(name == tab);

  const std::vector<std::string>& kinds = tabs.at(tab);
  std::vector<const Record*> items;
  for (const Record& item : RoleData::get().items) {
    const std::string& kind = itemRecord(item.whole("id")).text("kind");
    if (std::find(kinds.begin(), kinds.end(), kind) != kinds.end()) items.push_back(&item);
  }

  auto& grid = uimap.at<ScrollView>("ScrollView_cailiao");
  grid.removeChildren();
  // Rounds up to whole rows: 9 items give (9 + 3) / 4 = 3, and the height below is 2 * 55 + 102 *
  // 2 = 314. The count turns to float before 1 is taken off, because an unsigned 0 would wrap
  // round in an empty tab.
  size_t rows = (items.size() + columns - 1) / columns;
  grid.setInner({grid.size().width, 2 * top + step * (static_cast<float>(rows) - 1)});
  for (size_t i = 0; i < items.size(); ++i) {
    int id = items[i]->whole("id");
    NodePtr icon = makeItemIcon(id, {.amount = items[i]->whole("amount")});
    icon->setScale(iconScale);
    // Cells run from left to right and then down, measured from the upper edge. Item 5 stands in
    // column 1 of row 1, so x is 62 + 102 = 164 and y is the inner height less 157.
    icon->setPosition({left + step * static_cast<float>(i % columns),
                       grid.inner().height - top - step * static_cast<float>(i / columns)});
    KQutil::createMap(*icon).at("Image_baseMap").onTap([this, id] { choose(id); });
    grid.add(icon);
  }
  if (items.empty()) sayEmpty(grid, Language::text("bag", "none"));

  // The chosen item stays in detail while the tab still lists it. If it was used up or belongs to
  // another tab, the first item takes its place, or 0 in an empty tab.
  bool stays = std::any_of(items.begin(), items.end(), [this](auto* r) { return r->whole("id") == item_; });
  choose(stays ? item_ : items.empty() ? 0 : items[0]->whole("id"));
}

// Also called with 0 for an empty tab. The lookups of record, use, price and amount run for 0 as
// well, while the icon and the second button are hidden.
void BagLayer::choose(int item) {
  item_ = item;
  const Record& record = itemRecord(item);
  const bool usable = Bag::usable(item);
  uimap.at("ProjectNode_2").setVisible(item != 0);
  if (item) showItem(uimap.at("ProjectNode_2"), item);
  fill(*uimap.root, "Text_mingzi", record.text("name"));
  fill(*uimap.root, "Text", record.text("text"));
  auto& owned = uimap.at<Label>("Text_currentHaveNumber");
  owned.setText(shortNumber(RoleData::get().amount(item)));
  fitWidth(owned, ownedRoom);
  // An item without a price cannot be sold, so its button disappears.
  uimap.at("Node_button01").setVisible(Bag::priceOf(item) > 0);
  uimap.at("Node_button02").setVisible(item != 0);
  uimap.at("Text_use_N").setVisible(usable);
  uimap.at("Text_detail_N").setVisible(!usable);
}

void BagLayer::sell() {
  // The id is copied into the handler, so the sale concerns the item that was chosen when the
  // window opened, whatever item_ becomes meanwhile.
  openWindow(std::make_shared<AmountLayer>("BagUIall/BagUIView_sale", item_,
                                           [item = item_](int amount) { Bag::sell(item, amount); }));
}

void BagLayer::useOrExplain() {
  const int item = item_;
  switch (Bag::useOf(item)) {
    case Bag::Use::None: return openWindow("ItemEarn " + std::to_string(item));
    case Bag::Use::Choice: return openWindow(std::make_shared<ChoiceLayer>(item));
    case Bag::Use::Fragment: return complete(itemRecord(item));
    case Bag::Use::Stamina:
      return openWindow(std::make_shared<AmountLayer>(
          "BagUIall/BagUIView_use", item, [item](int amount) { Bag::restoreStamina(item, amount); }));
    case Bag::Use::Experience:
      // Two questions follow each other, first the amount and then the servant; Bag::teach() runs
      // only once both are answered.
      return openWindow(std::make_shared<AmountLayer>("BagUIall/BagUIView_use", item, [item](int amount) {
        openWindow(std::make_shared<PickServantLayer>(
            [item, amount](int servant) { Bag::teach(item, amount, servant); }));
      }));
  }
}

// Pieces of equipment are put together here, those of servants and masters on their own screens.
void BagLayer::complete(const Record& fragment) {
  const int whole = fragment.whole("makes");
  if (fragment.text("kind") == "servantFragment") {
    // Masters are sorted out first, then servants that the player has, and the rest go to the
    // screen for uncalled ones. The space at the end of each name parts it from the id that is
    // added.
    const char* screen = Masters::isMaster(whole) ? "MasterUIall/MasterUIView "
                         : Servants::find(whole)  ? "HeroUIall/HeroUIView_servant "
                                                  : "HeroUIall/HeroUIView_servantUncallInfo ";
    openWindow(screen + std::to_string(whole));
  } else if (Bag::usable(item_)) {
    // Equipment is put together at once if Bag::usable() agrees; otherwise the window that tells
    // where to earn the pieces opens.
    Compounding::make(whole);
  } else {
    openWindow("ItemEarn " + std::to_string(item_));
  }
}
