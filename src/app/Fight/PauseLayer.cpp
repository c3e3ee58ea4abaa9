#include "app/Fight/PauseLayer.h"

#include "app/RoleData.h"
#include "engine/nodes/CheckBox.h"

PauseLayer::PauseLayer() : ScreenLayer("GeneralUIall/GeneralUIView_pause") {
  // A selected switch is off.
  for (const char* sound : {"sound", "music"}) {
    auto& box = uimap.at<CheckBox>(std::string("CheckBox_") + sound);
    std::string silent = std::string("no_") + sound;
    box.setSelected(RoleData::get().player_info.whole(silent) == 1);
    box.onTap([&box, silent] { RoleData::get().player_info.set(silent, box.selected() ? 1.0 : 0.0); });
  }
}
