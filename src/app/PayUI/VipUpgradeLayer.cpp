/*
 * Fills its texts once, in the constructor, from the VIP level held at that moment, so the level
 * has to be raised before the window is made.
 */
#include "app/PayUI/VipUpgradeLayer.h"

#include "game/Dojo.h"
#include "game/Language.h"
#include "game/Vip.h"

VipUpgradeLayer::VipUpgradeLayer() : ScreenLayer("PayUIall/PayUIView_vipUpgrade") {
  const Record& grants = vip();
  fill(*uimap.root, "Text_title", Language::text("pay", "upgraded", {std::to_string(vipLevel())}));
  fill(*uimap.root, "Text_illustrate_N",
       Language::text("pay", "granted",
                      {grants.text("goldHand"), grants.text("refresh"), grants.text("power"),
                       std::to_string(Dojo::placesWith(vipLevel()))}));
}
