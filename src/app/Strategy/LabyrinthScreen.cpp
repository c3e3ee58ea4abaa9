#include "app/Strategy/LabyrinthScreen.h"

#include "game/Items.h"
#include "game/RoleData.h"

LabyrinthScreen::LabyrinthScreen(const std::string& path) : ScreenLayer(path) {
  auto show = [this] {
    fill(*uimap.root, "Text_endurance_N", std::to_string(RoleData::get().amount(endurance)));
    fill(*uimap.root, "Text_diamond_N", std::to_string(RoleData::get().amount(Items::diamond)));
    fill(*uimap.root, "Text_dise_N", std::to_string(RoleData::get().amount(die)));
  };
  follow(show);
}
