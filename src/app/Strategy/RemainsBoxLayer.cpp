#include "app/Strategy/RemainsBoxLayer.h"

#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Armature.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/RoleData.h"

namespace {

constexpr int compass = 30040;  // item

}  // namespace

RemainsBoxLayer::RemainsBoxLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Remains_openBox") {
  for (const auto& [id, box] : ConfigData::table("st_remains_box")) {
    Node& card = uimap.at("FileNode_" + box.text("colour"));
    fill(card, "Text_boxName_N", box.text("name"));
    fill(card, "Text_number_daoju_consume_N", "x" + box.text("price"));
    dynamic_cast<Armature&>(*card.find("TX_remains_fire")).play(box.text("colour"), true);
    std::vector<Reward> rewards = rewardsOf(box);
    for (size_t i = 0; i < rewards.size(); ++i) {
      std::string entry = "FileNode_reward_0" + std::to_string(i + 1) + ".";
      fill(card, entry + "Image_icon", itemPicture(rewards[i].item));
      fill(card, entry + "Text_amount_N", "x" + std::to_string(rewards[i].amount));
    }
    card.find("Button_oneKeyOpen")->setVisible(false);
    card.find("Button_open")->onTap([this, &box = box] { open(box); });
    card.find("Button_ok")->onTap([this] {
      open_ = 0;
      showBoxes();
    });
  }
  showBoxes();
}

void RemainsBoxLayer::showBoxes() {
  for (const auto& [id, box] : ConfigData::table("st_remains_box")) {
    Node& card = uimap.at("FileNode_" + box.text("colour"));
    for (const char* part : {"FileNode_reward_01", "FileNode_reward_02", "FileNode_reward_03", "Button_ok"})
      card.find(part)->setVisible(open_ == id);
    card.find("Sprite_box")->setVisible(open_ != id);
    card.find("Button_open")->setVisible(open_ != id);
    fill(card, "Text_number_daoju_remain_N", "x" + std::to_string(RoleData::get().amount(compass)));
  }
}

void RemainsBoxLayer::open(const Record& box) {
  int price = box.whole("price");
  if (RoleData::get().amount(compass) < price) return openWindow("ItemEarn " + std::to_string(compass));
  RoleData::get().gain(compass, -price);
  Deeds::did("ruins box");
  for (const Reward& reward : rewardsOf(box)) RoleData::get().gain(reward.item, reward.amount);
  open_ = box.whole("id");
  showBoxes();
  Node& card = uimap.at("FileNode_" + box.text("colour"));
  dynamic_cast<Armature&>(*card.find("TX_remains_openBoxdown")).play("down", false);
  dynamic_cast<Armature&>(*card.find("TX_remains_openBoxup")).play("up", false);
}
