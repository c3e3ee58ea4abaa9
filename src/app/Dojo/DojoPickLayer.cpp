#include "app/Dojo/Dojo.h"
#include "app/Dojo/DojoLayer.h"
#include "app/Growth.h"
#include "app/KQutil.h"
#include "app/RoleData.h"
#include "app/Windows.h"
#include "app/growList.h"
#include "engine/nodes/ScrollView.h"

namespace {

constexpr float rowStep = 122;

}  // namespace

DojoPickLayer::DojoPickLayer(size_t place) : ScreenLayer("DojoUIall/DojoUIView_servantPick") {
  const std::vector<Record>& servants = RoleData::get().servants;
  growList(uimap.at<ScrollView>("ScrollView"), "DojoUIall/DojoUIView_servantPickItem", servants.size(),
           rowStep, [&](Node& row, size_t i) {
             const int id = servants[i].whole("id"), trains = Dojo::placeOf(id);
             const Growth growth = growthOf(servants[i]);
             Layout map = KQutil::createMap(row);
             showHead(map.at("ProjectNode_servant"), id);
             fill(row, "Text_name", itemRecord(id).text("name"));
             fill(row, "AtlasLabel_level", std::to_string(growth.level));
             fill(row, "LoadingBar", std::to_string(static_cast<int>(growth.percent())));
             map.at("Image_training").setVisible(trains >= 0);
             map.at("Button_terminate").setVisible(trains >= 0);
             map.at("Button_info").setVisible(trains < 0);
             auto send = [this](size_t where, int who) {
               close();
               Dojo::send(where, who);
             };
             onPieceTap(row, [send, place, id] { send(place, id); });
             map.at("Button_terminate").onTap([send, trains] { send(static_cast<size_t>(trains), 0); });
             map.at("Button_info").onTap([id] {
               openWindow("HeroUIall/HeroUIView_servant " + std::to_string(id));
             });
           });
}
