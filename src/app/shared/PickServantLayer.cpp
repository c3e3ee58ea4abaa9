/*
 * Lists the player's servants and passes the id of the chosen one to the callback given at
 * construction. The constructor makes a row for each servant and hangs the same action on the row
 * and on its button.
 */
#include "app/shared/PickServantLayer.h"

#include <utility>

#include "app/shared/KQutil.h"
#include "app/shared/growList.h"
#include "engine/nodes/ScrollView.h"
#include "game/Growth.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr float rowStep = 122;

}  // namespace

PickServantLayer::PickServantLayer(std::function<void(int)> picked)
    : ScreenLayer("DojoUIall/DojoUIView_servantPick"), picked_(std::move(picked)) {
  const Records& servants = RoleData::get().servants;
  growList(uimap.at<ScrollView>("ScrollView"), "DojoUIall/DojoUIView_servantPickItem", servants.size(),
           rowStep, [&](Node& row, size_t i) {
             const int id = servants[i].whole("id");
             const Growth growth = growthOf(servants[i]);
             Layout map = KQutil::createMap(row);
             showHead(map.at("ProjectNode_servant"), id);
             fill(row, "Text_name", itemRecord(id).text("name"));
             fill(row, "AtlasLabel_level", std::to_string(growth.level));
             // Cut to a whole number, as `fill` reads no fractions for a bar: 57.9 shows as 57.
             fill(row, "LoadingBar", std::to_string(static_cast<int>(growth.percent())));
             map.at("Image_training").setVisible(false);
             map.at("Button_terminate").setVisible(false);
             fill(row, "Text_info_N", Language::text("call", "choose"));
             // `picked_` is read from the layer after `close()`, so closing must not destroy the
             // layer at once.
             const auto pick = [this, id] {
               close();
               picked_(id);
             };
             map.at("Button_info").onTap(pick);
             onPieceTap(row, pick);
           });
  if (servants.empty()) sayEmpty(uimap.at<ScrollView>("ScrollView"), Language::text("hero", "none"));
}

Node& PickServantLayer::row(size_t servant) const {
  // Relies on the rows being the scroll view's direct children, in the order of the servants. The
  // index is not checked, so it must be below their number.
  return *uimap.at("ScrollView").children()[servant];
}
