#include "app/Church/DressResetLayer.h"

#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"

namespace {

constexpr size_t heads = 10, returned = 5;
constexpr int diamond = 2, price = 50;

std::string numbered(const char* name, size_t i) {
  return name + std::string(i < 9 ? "0" : "") + std::to_string(i + 1);
}

}  // namespace

DressResetLayer::DressResetLayer() : ScreenLayer("ChurchUIall/ChurchUIView_magicDressReset") {
  const Records& masters = RoleData::get().masters;
  for (size_t i = 0; i < heads; ++i) {
    Node& head = uimap.at(numbered("FileNode_master_", i));
    head.setVisible(i < masters.size());
    if (i >= masters.size()) continue;
    showHead(head, masters[i].whole("id"));
    onPieceTap(head, [this, i] { choose(i); });
  }
  uimap.at("Button_reset").onTap([this] { reset(); });
  fill(*uimap.root, "Text_consumeAmount_N", std::to_string(price));
  choose(0);
}

void DressResetLayer::choose(size_t master) {
  chosen_ = master;
  const Record& own = RoleData::get().masters[master];
  for (size_t i = 0; i < heads; ++i)
    uimap.at(numbered("FileNode_master_", i)).child("Image_selected")->setVisible(i == master);
  for (int i = 1; i <= Masters::dresses; ++i) {
    const Record& dress = ConfigData::get("st_dress", i);
    Node& slot = uimap.at("FileNode_dress_0" + std::to_string(i));
    const int level = own.whole(Masters::dressLevel(i));
    fill(slot, "Image_dressIcon", "UI/icon/magicDress/" + dress.text("icon") + ".png");
    fill(slot, "Image_frame", "UI/MasterUI/MasterUI_baseMap_frame_0" + std::to_string(i) + ".png");
    fill(slot, "Text_dressName_N", dress.text("name"));
    fill(slot, "Text_dressLevel_N", level ? "Lv." + std::to_string(level) : "-");
    fill(slot, "Image_select", "-");
  }
  const std::vector<Reward> back = Masters::returned(own);
  for (size_t i = 0; i < returned; ++i)
    fill(*uimap.root, numbered("FileNode_item_", i),
         i < back.size() ? std::to_string(back[i].item) + " x" + std::to_string(back[i].amount) : "-");
}

void DressResetLayer::reset() {
  Record& own = RoleData::get().masters[chosen_];
  const std::vector<Reward> back = Masters::returned(own);
  if (back.empty()) return MoveMessage::show(Language::text("church", "noDress"));
  if (!pay({{diamond, price}})) return;
  Masters::reset(own);
  choose(chosen_);
  giveRewards(back);
}
