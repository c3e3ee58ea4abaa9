#include "app/shared/ItemSources.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/makeRoom.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/Picture.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Tollgates.h"

namespace {

constexpr float rowStep = 78, nameWidth = 190, titleWidth = 168;

bool drops(const Record& stage, int item) {
  std::istringstream items(stage.text("drops"));
  return std::find(std::istream_iterator<int>(items), {}, item) != std::istream_iterator<int>();
}

void fillStage(Node& row, const Record& stage) {
  Layout map = KQutil::createMap(row);
  std::string reason = Tollgates::closed(stage);
  bool open = reason.empty();
  auto& name = map.at<Label>("Text_guanqiaming");
  name.setText(stage.text("name"));
  fitWidth(name, nameWidth);
  auto& costs = map.at<Label>("Text_xiaohaotili");
  costs.setText(Language::text("tips", "costs", {stage.text("power")}));
  costs.setVisible(open);
  auto& opens = map.at<Label>("Text_kaiqidengji");
  opens.setText(reason);
  opens.setVisible(!open);
  map.at("Image_weikaiqi").setVisible(!open);
  map.at<AtlasLabel>("AtlasLabel_tollgateNumber").setText(stage.text("number"));
  map.at<Picture>("Image_guanqiatubiao1").setImage(Tollgates::islandPicture(stage.whole("chapter")));
  map.at("Image_guanqiakuang").onTap([reason, id = stage.text("id")] {
    if (reason.empty()) {
      openWindow("TollgateUIall/Tollgate_tiaozhanUI " + id);
    } else {
      MoveMessage::show(reason);
    }
  });
}

}  // namespace

ItemSources::ItemSources(const std::string& about) : ScreenLayer("ItemEarn") {
  int item = std::atoi(about.c_str());
  auto& name = uimap.at<Label>("Text_itemName");
  name.setText(itemRecord(item).text("name"));
  fitWidth(name, titleWidth);
  showItem(uimap.at("ProjectNode_itemIcon"), item);
  std::vector<const Record*> stages;
  for (const auto& [id, stage] : ConfigData::table("st_tollgate")) {
    if (drops(stage, item)) stages.push_back(&stage);
  }
  if (stages.empty()) uimap.at<Label>("Text_get").setText(Language::text("tips", "noSource"));
  growList(uimap.at<ScrollView>("ScrollView"), "BagUIall.BagUIView_guanqiakuang", stages.size(), rowStep,
           [&](Node& row, size_t i) { fillStage(row, *stages[i]); });
}
