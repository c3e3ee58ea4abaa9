/*
 * Offers the boxes of "st_tower_box" with their marks and prices, and opens the one that is
 * tapped. A record's id picks its node in the layout, and pick swaps this layer for a window with
 * the rewards.
 */
#include "app/Strategy/TowerBoxLayer.h"

#include "app/Strategy/modes.h"
#include "app/shared/Windows.h"
#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Tower.h"

TowerBoxLayer::TowerBoxLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Tower_box") {
  for (const auto& [id, box] : ConfigData::table("st_tower_box")) {
    Node& item = uimap.at("ProjectNode_box_0" + std::to_string(id));
    for (const char* mark : {"Image_free", "Image_vip4", "Image_vip8"})
      item.at(mark).setVisible(box.text("mark") == mark);
    // A record without a price is a free box.
    bool free = !box.has("price");
    fill(item, "Image_baseMap_01", free ? "-" : itemPicture(Items::diamond));
    fill(item, "Text_consume_N", free ? "-" : box.text("price"));
    onTapWithin(item, {-80, -135, 160, 200}, [this, &box = box] { pick(box); });
  }
}

void TowerBoxLayer::pick(const Record& box) {
  const std::vector<Reward> rewards = Tower::open(box);
  // No rewards means that nothing was opened, so the choice stays on screen.
  if (rewards.empty()) return;
  auto earned = modeWindow("Tower_box_earn");
  fillRewards(*earned->uimap.root, rewards);
  close();
  openWindow(earned);
}
