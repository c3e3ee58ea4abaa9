#include "app/Strategy/LabyrinthScreen.h"

#include "app/KqEventCenter.h"
#include "app/RoleData.h"

void LabyrinthScreen::onEnter() {
  ScreenLayer::onEnter();
  auto show = [this] {
    fill(*uimap.root, "Text_endurance_N", std::to_string(RoleData::get().amount(endurance)));
    fill(*uimap.root, "Text_diamond_N", "{diamond}");
    fill(*uimap.root, "Text_dise_N", std::to_string(RoleData::get().amount(die)));
  };
  KqEventCenter::RegisterEvent(KqEvent::Items, this, show);
  KqEventCenter::RegisterEvent(KqEvent::Currency, this, show);
  show();
}

void LabyrinthScreen::onExit() {
  KqEventCenter::RemoveEvent(KqEvent::Items, this);
  ScreenLayer::onExit();
}
