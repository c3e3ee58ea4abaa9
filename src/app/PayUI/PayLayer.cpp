/*
 * Shows the recharge offers and, in the same place, a page with the privileges of each VIP level;
 * a switch decides which of the two is visible. Progress and offers are drawn again in the
 * function given to follow(), but the privileges page only moves by itself when the player's level
 * changes. A purchase goes from a tap through a question to Recharge.
 */
#include "app/PayUI/PayLayer.h"

#include <algorithm>

#include "app/shared/Alert.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Dojo.h"
#include "game/Language.h"
#include "game/Recharge.h"
#include "game/RoleData.h"
#include "game/Vip.h"

PayLayer::PayLayer()
    : ScreenLayer("PayUIall/PayUIView"), page_(KQutil::createSceneNode("PayUIall/PayUIView_vipIllustrate")) {
  uimap.root->add(page_.root);
  page_.root->setPosition(uimap.at("Image_baseMap_04").position());
  // The arrows read level_ at the tap, so they always start from the page on show.
  page_.at("Button_left").onTap([this] { showPrivileges(level_ - 1); });
  page_.at("Button_right").onTap([this] { showPrivileges(level_ + 1); });
  page_.at("Button_vipStore").onTap([] { openWindow("StoreUIall/StoreUIView CheckBox_associationStore_0"); });

  // The switch names the side that it leads to.
  auto& side = uimap.at<CheckBox>("CheckBox");
  auto turn = [this, &side] {
    page_.root->setVisible(side.selected());
    uimap.at("ScrollView").setVisible(!side.selected());
  };
  side.setSelected(false);
  side.onTap(turn);
  // Run once by hand so that visibility matches the switch before the first tap.
  turn();

  follow([this] {
    // Comparing with the level last seen keeps a page the player has leafed to in place while
    // other data changes.
    if (vipLevel() != reached_) showPrivileges(reached_ = vipLevel());
    showProgress();
    showOffers();
  });
}

// At level 2 with 300 of 500 reached, the tip names the missing 200 and level 3.
void PayLayer::showProgress() {
  int level = vipLevel();
  const Record& next = ConfigData::get("st_vip", level + 1);
  int reached = RoleData::get().player_info.whole("vip_exp");
  int needed = next.whole("charge");
  fill(*uimap.root, "AtlasLabel_vipLevel", std::to_string(level));
  fillBar(*uimap.root, "LoadingBar", reached, needed);
  // A need of 0 is taken to mean that no further level exists.
  fill(*uimap.root, "Text_tip",
       needed ? Language::text("pay", "next", {std::to_string(needed - reached), std::to_string(level + 1)})
              : Language::text("pay", "highest"));
}

void PayLayer::showOffers() {
  std::vector<const Record*> offers;
  for (const auto& [id, offer] : ConfigData::table("st_offer")) offers.push_back(&offer);
  // The callback refers to the local list of offers, so it may only be used while this call lasts.
  growList(uimap.at<ScrollView>("ScrollView"), "PayUIall/PayUIView_payItem", offers.size(), 0,
           [&](Node& row, size_t i) {
             const Record& offer = *offers[i];
             // An offer with both a bonus and a limit to one purchase tells only of the bonus.
             std::string tip = offer.has("bonus")  ? Language::text("pay", "bonus", {offer.text("bonus")})
                               : offer.has("once") ? Language::text("pay", "once")
                                                   : "-";
             fill(row, "Image_diamondIcon", "UI/PayUI/PayUI_baseMap_pay_0" + offer.text("picture") + ".png");
             fill(row, "Text_itemAmount", Language::text("pay", "diamonds", {offer.text("diamonds")}));
             fill(row, "Text_RMB_N", offer.text("price"));
             fill(row, "Text_discount", offer.has("discount") ? offer.text("discount") : "-");
             fill(row, "Text_tip", tip);
             if (!offer.has("discount")) fill(row, "Image_baseMap_02", "-");
             if (tip == "-") fill(row, "Image_baseMap_03", "-");
             fill(row, "Button_get", "-");
             const bool sold = Recharge::soldOut(offer);
             row.at("Image_got").setVisible(sold);
             // A sold offer shows its mark in place of the price, yet the row can still be tapped.
             for (const char* price : {"Image_baseMap_04", "Image_baseMap_05", "Text_RMB_N"})
               row.at(price).setVisible(!sold);
             // The captured offer is the row in the config table, not an entry of the local list,
             // so it stays valid after this function returns for as long as the table is kept.
             onPieceTap(row, [this, &offer] { buy(offer); });
           });
}

// Sold rows still lead here, so the state is checked at the tap and answered with a notice.
void PayLayer::buy(const Record& offer) {
  if (Recharge::soldOut(offer)) return MoveMessage::show(Language::text("pay", "once"));
  // The question names the full sum: 300 diamonds with a bonus of 30 are announced as 330.
  const int diamonds = offer.whole("diamonds") + offer.whole("bonus");
  Alert::show(Language::text("pay", "title"),
              Language::text("pay", "confirm", {offer.text("price"), std::to_string(diamonds)}),
              Alert::TYPE_YES_NO, [&offer](bool yes) {
                // Nothing is bought until the player has agreed.
                if (yes) Recharge::buy(offer);
              });
}

// Any number may be passed, since it is brought into the range of the table: with 15 as the
// highest level, 16 becomes 15 and 0 becomes 1.
void PayLayer::showPrivileges(int level) {
  const ConfigData::Table& levels = ConfigData::table("st_vip");
  // The table's last key is its highest level; an empty table counts as having level 1, which
  // keeps the clamp's bounds in order.
  int highest = levels.empty() ? 1 : levels.rbegin()->first;
  level_ = std::clamp(level, 1, std::max(1, highest));
  const Record& grants = ConfigData::get("st_vip", level_);
  fill(*page_.root, "AtlasLabel_privilege", std::to_string(level_));
  fill(*page_.root, "Text_illustrate_N",
       Language::text("pay", "privileges",
                      {grants.text("charge"), grants.text("goldHand"), grants.text("refresh"),
                       grants.text("power"), std::to_string(Dojo::placesWith(level_))}));
  // At either end the arrow that would lead out of the range disappears.
  page_.at("Button_left").setVisible(level_ > 1);
  page_.at("Button_right").setVisible(level_ < highest);
}
