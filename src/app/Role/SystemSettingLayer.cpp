/*
 * Offers three of the settings on a shorter layout. They go through the wireSwitch of the base
 * class under the same names, so both windows share the stored values; just the look of a switch
 * differs.
 */
#include "app/Role/SystemSettingLayer.h"

#include "game/Language.h"

namespace {

void showSwitch(Button& button, bool on) {
  button.setImages(on ? "Default/Button_Normal.png" : "Default/Button_Disable.png");
  button.setTitle(Language::text("roleui", on ? "on" : "off"));
}

}  // namespace

SystemSettingLayer::SystemSettingLayer() : SettingLayer("RoleUIall/RoleUIView_systemSetting") {
  wireSwitch("Button_2", "music", showSwitch);
  wireSwitch("Button_2_0", "effects", showSwitch);
  wireSwitch("Button_2_0_0", "pushMeal", showSwitch);
}
