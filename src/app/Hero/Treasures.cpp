#include "app/Hero/Treasures.h"

#include "app/ConfigData.h"
#include "app/KqEventCenter.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/RoleData.h"
#include "app/ScreenLayer.h"
#include "app/Windows.h"

namespace {

class TreasureLayer : public ScreenLayer {
 public:
  explicit TreasureLayer(Record& servant) : ScreenLayer("HeroUIall/HeroUIView_baoju_unEquip") {
    const int treasure = Treasures::of(servant.whole("id"));
    const bool owned = RoleData::get().amount(treasure) > 0;
    showItem(uimap.at("FileNode_baoju"), treasure);
    fill(*uimap.root, "Text_name_N", itemRecord(treasure).text("name"));
    fill(*uimap.root, "Text_illustrate_N", itemRecord(treasure).text("text"));
    uimap.at("Button_equip").setVisible(owned);
    uimap.at("Button_compound").setVisible(!owned);
    uimap.at("Button_equip").onTap([this, &servant, treasure] {
      uimap.at("Button_equip").onTap({});  // the window takes a moment to close
      close();
      RoleData::get().gain(treasure, -1);
      servant.set("treasure", "yes");
      KqEventCenter::raise(KqEvent::Servants);
    });
    uimap.at("Button_compound").onTap([treasure] { openWindow("ItemEarn " + std::to_string(treasure)); });
  }
};

}  // namespace

int Treasures::of(int servant) {
  for (const auto& [id, item] : ConfigData::table("st_item")) {
    if (item.text("kind") == "treasure" && item.whole("servant") == servant) return id;
  }
  return 0;
}

void Treasures::offer(Record& servant) {
  const int id = servant.whole("id");
  if (of(id)) return openWindow(std::make_shared<TreasureLayer>(servant));
  MoveMessage::show(Language::text("hero", "noTreasure", {itemRecord(id).text("name")}));
}
