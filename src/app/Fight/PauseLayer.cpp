/*
 * Loads two switches from the stored settings when the dialog is built and writes the new value
 * back at each tap.
 */
#include "app/Fight/PauseLayer.h"

#include "app/shared/Settings.h"
#include "engine/nodes/CheckBox.h"

PauseLayer::PauseLayer() : ScreenLayer("GeneralUIall/GeneralUIView_pause") {
  // A selected switch is off.
  for (auto [name, setting] : {std::pair{"CheckBox_sound", "effects"}, {"CheckBox_music", "music"}}) {
    auto& box = uimap.at<CheckBox>(name);
    box.setSelected(!Settings::isOn(setting));
    box.onTap([&box, setting = setting] { Settings::set(setting, box.selected() ? "off" : "on"); });
  }
}
