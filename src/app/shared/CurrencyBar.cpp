/*
 * Fills the currency bar from the player's data and says where its plus buttons lead. The windows
 * are returned as paths, and large amounts are shortened to fit.
 */
#include "app/shared/CurrencyBar.h"

#include "engine/nodes/Label.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

void show(const Layout& map, const char* label, const char* value) {
  // A layout without this label is passed over, since the cast then gives null.
  if (auto* text = dynamic_cast<Label*>(map[label]))
    text->setText(shortNumber(RoleData::get().player_info.number(value)));
}

}  // namespace

void showCurrencies(const Layout& map) {
  if (!map["Button_buyDiamond"]) return;  // other screens count other things in labels of these names
  show(map, "Text_coinAmount_N", "gold");
  show(map, "Text_diamondAmount_N", "diamond");
  show(map, "Text_powerFenzi_N", "power");
  show(map, "Text_powerFenmu_N", "power_max");
}

std::string currencySource(std::string_view button) {
  if (button == "Button_buyCoin") return "GeneralUIall/GeneralUIView_goldHand";
  if (button == "Button_buyDiamond") return "PayUIall/PayUIView";
  if (button != "Button_buyPower") return "";
  // With herbs in stock the path carries the item's ID after a space; without them the store is
  // the source.
  return RoleData::get().amount(Items::herb) ? "BagUIall/BagUIView item " + std::to_string(Items::herb)
                                             : "StoreUIall/StoreUIView";
}

std::string shortNumber(double number) {
  auto whole = static_cast<long long>(number);
  // The largest unit is tried first. 250000000 gives 2 hundred millions, 12345678 gives 1234 ten
  // thousands, and 999999 is written out; remainders are cut off, not rounded.
  if (whole >= 100000000)
    return Language::text("common", "hundredMillions", {std::to_string(whole / 100000000)});
  if (whole >= 1000000) return Language::text("common", "tenThousands", {std::to_string(whole / 10000)});
  return std::to_string(whole);
}
