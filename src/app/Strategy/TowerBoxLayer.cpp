#include "app/Strategy/TowerBoxLayer.h"

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/Vip.h"

TowerBoxLayer::TowerBoxLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Tower_box") {
  for (const auto& [id, box] : ConfigData::table("st_tower_box")) {
    Node& item = uimap.at("ProjectNode_box_0" + std::to_string(id));
    for (const char* mark : {"Image_free", "Image_vip4", "Image_vip8"})
      item.find(mark)->setVisible(box.text("mark") == mark);
    bool free = !box.has("price");
    fill(item, "Image_baseMap_01", free ? "-" : itemPicture(2));
    fill(item, "Text_consume_N", free ? "-" : box.text("price"));
    onTapWithin(item, {-80, -135, 160, 200}, [this, &box = box] { pick(box); });
  }
}

void TowerBoxLayer::pick(const Record& box) {
  if (vipLevel() < box.whole("vip")) return MoveMessage::show(modeText("boxVip", {box.text("vip")}));
  if (!pay({{Items::diamond, box.whole("price")}})) return;
  RoleData::get().player_info.set("tower_over", 1);
  std::vector<Reward> rewards = rewardsOf(box);
  for (const Reward& reward : rewards) RoleData::get().gain(reward.item, reward.amount);
  auto earned = modeWindow("Tower_box_earn");
  fillRewards(*earned->uimap.root, rewards);
  close();
  openWindow(earned);
}
