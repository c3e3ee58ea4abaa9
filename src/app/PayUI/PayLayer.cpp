#include "app/PayUI/PayLayer.h"

#include <algorithm>

#include "app/ConfigData.h"
#include "app/KQutil.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/PayUI/Vip.h"
#include "app/Pieces.h"
#include "app/RoleData.h"
#include "app/Windows.h"
#include "app/growList.h"
#include "engine/nodes/CheckBox.h"

PayLayer::PayLayer()
    : ScreenLayer("PayUIall/PayUIView"), page_(KQutil::createSceneNode("PayUIall/PayUIView_vipIllustrate")) {
  uimap.root->add(page_.root);
  page_.root->setPosition(uimap.at("Image_baseMap_04").position());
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
  turn();

  showProgress();
  showOffers();
  showPrivileges(vipLevel());
}

void PayLayer::showProgress() {
  int level = vipLevel();
  const Record& next = ConfigData::get("st_vip", level + 1);
  int reached = std::max(vip().whole("charge"), RoleData::get().player_info.whole("charge"));
  int needed = next.whole("charge");
  fill(*uimap.root, "AtlasLabel_vipLevel", std::to_string(level));
  fill(*uimap.root, "LoadingBar", std::to_string(needed ? reached * 100 / needed : 100));
  fill(*uimap.root, "Text_tip",
       needed ? Language::text("pay", "next", {std::to_string(needed - reached), std::to_string(level + 1)})
              : Language::text("pay", "highest"));
}

void PayLayer::showOffers() {
  std::vector<const Record*> offers;
  for (const auto& [id, offer] : ConfigData::table("st_offer")) offers.push_back(&offer);
  growList(uimap.at<ScrollView>("ScrollView"), "PayUIall/PayUIView_payItem", offers.size(), 0,
           [&](Node& row, size_t i) {
             const Record& offer = *offers[i];
             auto orNothing = [&](const char* name) { return offer.has(name) ? offer.text(name) : "-"; };
             fill(row, "Image_diamondIcon", "UI/PayUI/PayUI_baseMap_pay_0" + offer.text("picture") + ".png");
             fill(row, "Text_itemAmount", Language::text("pay", "diamonds", {offer.text("diamonds")}));
             fill(row, "Text_RMB_N", offer.text("price"));
             fill(row, "Text_discount", orNothing("discount"));
             fill(row, "Text_tip", orNothing("bonus"));
             if (!offer.has("discount")) fill(row, "Image_baseMap_02", "-");
             if (!offer.has("bonus")) fill(row, "Image_baseMap_03", "-");
             for (const char* mark : {"Image_got", "Button_get"}) fill(row, mark, "-");
             onPieceTap(row, [] { MoveMessage::show(Language::text("pay", "closed")); });
           });
}

void PayLayer::showPrivileges(int level) {
  const ConfigData::Table& levels = ConfigData::table("st_vip");
  int highest = levels.empty() ? 1 : levels.rbegin()->first;
  level_ = std::clamp(level, 1, std::max(1, highest));
  const Record& grants = ConfigData::get("st_vip", level_);
  fill(*page_.root, "AtlasLabel_privilege", std::to_string(level_));
  fill(*page_.root, "Text_illustrate_N",
       Language::text("pay", "privileges",
                      {grants.text("charge"), grants.text("goldHand"), grants.text("refresh"),
                       grants.text("power"), grants.text("sweep")}));
  page_.at("Button_left").setVisible(level_ > 1);
  page_.at("Button_right").setVisible(level_ < highest);
}
