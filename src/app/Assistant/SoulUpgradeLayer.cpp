#include "app/Assistant/SoulGrowthLayer.h"
#include "app/shared/MoveMessage.h"
#include "game/HolySouls.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/RoleData.h"

SoulUpgradeLayer::SoulUpgradeLayer(const std::string& about)
    : ScreenLayer("AssistantUIall/AssistantUIView_tactical_upgrade"),
      soul_(HolySouls::find(std::stoi(about))) {
  uimap.at("Button_strengthen").onTap([this] { upgrade(); });
  refresh();
}

void SoulUpgradeLayer::refresh() {
  Node& root = *uimap.root;
  const int level = soul_.whole("level");
  fill(root, "Text_before_strengthenLevel_01",
       Language::text("soul", "currentLevel", {std::to_string(level)}));
  fill(root, "Text_before_strengthenLevel_02",
       Language::text("soul", "nextLevel", {std::to_string(level + 1)}));
  const HolySouls::Attributes now = HolySouls::attributesOf(soul_), next = HolySouls::attributesOf(soul_, 1);
  for (size_t i = 0; i < now.size(); ++i) {
    const std::string number = "_0" + std::to_string(i + 1) + "_N";
    fill(root, "Text_before" + number, HolySouls::attributeLine(now, i, ""));
    fill(root, "Text_after" + number, HolySouls::attributeLine(next, i, ""));
  }
  const Reward price = HolySouls::priceOfLevel(soul_);
  showItem(uimap.at("FileNode_consume"), price.item,
           {.amount = RoleData::get().amount(price.item), .needed = price.amount});
}

void SoulUpgradeLayer::upgrade() {
  const int level = soul_.whole("level");
  if (level >= HolySouls::levelCap(soul_)) return MoveMessage::show(Language::text("soul", "levelCapped"));
  if (!pay({HolySouls::priceOfLevel(soul_)})) return;
  soul_.set("level", level + 1);
  refresh();
}
