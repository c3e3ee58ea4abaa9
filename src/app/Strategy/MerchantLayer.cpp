/*
 * Shows a labyrinth's special offer with its item, its price and how many are left, and buys it on
 * a tap. The offer is filled in once, while the number left is refreshed through follow.
 */
#include "app/Strategy/MerchantLayer.h"

#include "game/ConfigData.h"
#include "game/Labyrinths.h"
#include "game/Language.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

MerchantLayer::MerchantLayer(const std::string& labyrinth)
    : ScreenLayer("StrategyUIall/StrategyUIView_Labyrinth_buy") {
  const Record& row = ConfigData::get("st_labyrinth", std::atoi(labyrinth.c_str()));
  writeName(*uimap.root, "Text_name_N", RoleData::get().player_info.text("name"));
  const Reward offer = rewardOf(row.text("offer"));
  showItem(uimap.at("ProjectNode_item"), offer.item, {.amount = offer.amount});
  fill(*uimap.root, "Text_itemName_N", itemRecord(offer.item).text("name"));
  // The former price is not stored but is twice the current one: an offer at 50 shows 100 here.
  fill(*uimap.root, "Text_beforePrice_N", std::to_string(2 * Labyrinths::offerPrice(row)));
  Node &old = uimap.at("Text_beforePrice_N"), &line = uimap.at("Image_baseMap_08");
  line.setSize({old.size().width + 8, line.size().height});
  line.setPosition({old.position().x + old.size().width / 2, line.position().y});
  fill(*uimap.root, "Text_currentPrice_N", std::to_string(Labyrinths::offerPrice(row)));
  uimap.at("Button_buy").onTap([&row] { Labyrinths::buyOffer(row); });
  follow([this, &row] {
    const std::string left = std::to_string(Labyrinths::offersLeft(row));
    fill(*uimap.root, "Text_time_N", Language::text("labyrinth", "offersLeft", {left}));
  });
}
