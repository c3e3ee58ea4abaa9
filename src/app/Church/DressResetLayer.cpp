/*
 * Lists the masters, shows the dresses of the chosen one with what a reset would return, and asks
 * before it resets. chosen_ links the parts: a tap on a head sets it and calls ::changed(), and
 * the callback given to follow draws heads, dresses and returns from it.
 */
#include "app/Church/DressResetLayer.h"

#include <algorithm>

#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"

namespace {

constexpr float amountRoom = 84;  // within an icon's frame

}  // namespace

DressResetLayer::DressResetLayer() : ScreenLayer("ChurchUIall/ChurchUIView_magicDressReset") {
  // The first master is chosen at the start; without masters chosen_ stays 0, and show() and
  // reset() both cope with a failed search.
  const Records& masters = RoleData::get().masters;
  if (!masters.empty()) chosen_ = masters.front().whole("id");
  uimap.at("Button_reset").onTap([this] { reset(); });
  fill(*uimap.root, "Text_consumeAmount_N", std::to_string(Masters::resetPrice));
  follow([this] { show(); });
}

void DressResetLayer::show() {
  const Records& masters = RoleData::get().masters;
  growList(uimap.at<ScrollView>("ScrollView_masterList"), "HeadUIall/HeadUI", masters.size(), 0,
           [&](Node& head, size_t i) {
             const int id = masters[i].whole("id");
             showHead(head, id, {.selected = id == chosen_});
             onPieceTap(head, [this, id] {
               chosen_ = id;
               ::changed();
             });
           });
  // An empty record and an empty list stand in for a master that is not found.
  const Record* master = Masters::find(chosen_);
  showDresses(master ? *master : Record());
  const std::vector<Reward> back = master ? Masters::returned(*master) : std::vector<Reward>();
  growList(uimap.at<ScrollView>("ScrollView_return"), "ItemIcon", back.size(), 0, [&](Node& icon, size_t i) {
    showItem(icon, back[i].item, {.amount = back[i].amount});
    Node& amount = icon.at("AtlasLabel_amount");  // of eight digits, late in the game
    // Shrinks only: a number 120 wide at scale 1 goes to 84 / 120 = 0.7, while one 60 wide would
    // give 1.4 and so keeps its scale.
    amount.setScale(std::min(amount.scale().x, amountRoom / amount.size().width));
  });
}

void DressResetLayer::showDresses(const Record& master) {
  for (int i = 1; i <= Masters::dresses; ++i) {
    const Record& dress = ConfigData::get("st_dress", i);
    Node& slot = uimap.at("FileNode_dress_0" + std::to_string(i));
    const int level = master.whole(Masters::dressLevel(i));
    fill(slot, "Image_dressIcon", "UI/icon/magicDress/" + dress.text("icon") + ".png");
    fill(slot, "Image_frame", "UI/MasterUI/MasterUI_baseMap_frame_0" + std::to_string(i) + ".png");
    fill(slot, "Text_dressName_N", dress.text("name"));
    // Level 0 is drawn as a dash over a dimmed icon.
    fill(slot, "Text_dressLevel_N", level ? "Lv." + std::to_string(level) : "-");
    fill(slot, "Image_select", "-");
    dim(slot.at("Image_dressIcon"), level == 0);
  }
}

void DressResetLayer::reset() {
  const Record* master = Masters::find(chosen_);
  if (!master || Masters::returned(*master).empty())
    return MoveMessage::show(Language::text("church", "noDress"));
  // The handler copies the id, so the answer still concerns the master named in the question if
  // chosen_ changes meanwhile.
  Alert::show(Language::text("church", "resetTitle"),
              Language::text("church", "dressReset",
                             {std::to_string(Masters::resetPrice), itemRecord(chosen_).text("name")}),
              Alert::TYPE_YES_NO, [id = chosen_](bool yes) {
                if (yes) Masters::reset(*Masters::find(id));
              });
}
