/*
 * Sets a place's present grade beside the next one, and buys the upgrade at a tap.
 */
#include "app/Dojo/DojoLayer.h"
#include "game/ConfigData.h"
#include "game/Dojo.h"
#include "game/Language.h"

DojoUpgradeLayer::DojoUpgradeLayer(size_t place) : ScreenLayer("DojoUIall/DojoUIView_upgrade") {
  const Record& now = Dojo::grade(place);
  // The grade with the next higher id, so 3 stands beside 4; the price shown comes from the
  // present grade's row.
  const Record& next = ConfigData::get("st_dojo", now.whole("id") + 1);
  Node& root = *uimap.root;
  fill(root, "Text_before", now.text("name"));
  fill(root, "Text_beforeTip", Language::text("dojo", "rate", {now.text("exp")}));
  fill(root, "Text_after", next.text("name"));
  fill(root, "Text_afterTip", Language::text("dojo", "rate", {next.text("exp")}));
  fill(root, "Text_consume_N", now.text("price"));
  uimap.at("Button_upgrade").onTap([this, place] {
    close();
    Dojo::upgrade(place);
  });
}
