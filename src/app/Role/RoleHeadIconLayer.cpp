#include "app/Role/RoleHeadIconLayer.h"

#include "app/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/growList.h"
#include "game/KqEventCenter.h"
#include "game/RoleData.h"

RoleHeadIconLayer::RoleHeadIconLayer() : ScreenLayer("RoleUIall/RoleUIView_changeHeadIcon") {
  const Records& masters = RoleData::get().masters;
  growList(uimap.at<ScrollView>("ScrollView"), "HeadUIall/HeadUI", masters.size(), 0,
           [&](Node& row, size_t i) {
             const std::string& icon = masters[i].text("id");
             showHead(row, masters[i].whole("id"));
             row.setName(icon);
             onPieceTap(row, [this, icon] { choose(icon); });
           });
  choose(RoleData::get().player_info.text("icon_id"));
  uimap.at("Button_confirm").onTap([this] { confirm(); });
}

void RoleHeadIconLayer::choose(const std::string& icon) {
  chosen_ = icon;
  for (const NodePtr& row : uimap.at("ScrollView").children())
    KQutil::createMap(*row).at("Image_selected").setVisible(row->name() == icon);
}

void RoleHeadIconLayer::confirm() {
  RoleData::get().player_info.set("icon_id", chosen_);
  close();
}
