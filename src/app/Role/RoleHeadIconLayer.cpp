/*
 * Lists the player's masters as heads, marks the chosen one and sets it as the portrait only on
 * confirming.
 */
#include "app/Role/RoleHeadIconLayer.h"

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/growList.h"
#include "game/Profile.h"
#include "game/RoleData.h"

RoleHeadIconLayer::RoleHeadIconLayer() : ScreenLayer("RoleUIall/RoleUIView_changeHeadIcon") {
  const Records& masters = RoleData::get().masters;
  growList(uimap.at<ScrollView>("ScrollView"), "HeadUIall/HeadUI", masters.size(), 0,
           [&](Node& row, size_t i) {
             const int master = masters[i].whole("id");
             showHead(row, master);
             // The name carries the master's ID, by which choose() finds the row to mark.
             row.setName(std::to_string(master));
             onPieceTap(row, [this, master] { choose(master); });
           });
  // Needs the rows to exist already. It also gives chosen_ its first value, so confirming without
  // a tap keeps the present portrait.
  choose(RoleData::get().player_info.whole("icon_id"));
  uimap.at("Button_confirm").onTap([this] { confirm(); });
}

void RoleHeadIconLayer::choose(int master) {
  chosen_ = master;
  for (const NodePtr& row : uimap.at("ScrollView").children())
    KQutil::createMap(*row).at("Image_selected").setVisible(row->name() == std::to_string(master));
}

void RoleHeadIconLayer::confirm() {
  Profile::setPortrait(chosen_);
  close();
}
