/*
 * Ties switch buttons to stored settings and hangs further buttons under the ones that the layout
 * brings. The public constructor first runs the protected one, which loads the layout, so the
 * nodes exist before the first wireSwitch. A switch draws itself from Settings at the start; a tap
 * then stores the opposite and draws it again.
 */
#include "app/Role/SettingLayer.h"

#include "app/public/GlobalHelper.h"
#include "app/shared/Pieces.h"
#include "app/shared/Settings.h"
#include "app/shared/addButton.h"
#include "game/Language.h"

namespace {

constexpr float gap = 14;  // between buttons

void showSwitch(Button& button, bool on) {
  std::string look = on ? "press" : "normal";
  button.setImages("UI/AssociationUI/AssociationUI_checkbox_autoCheck_" + look + ".png");
}

}  // namespace

SettingLayer::SettingLayer() : SettingLayer("GeneralUIall/GeneralUIView_set") {
  wireSwitch("ProjectNode_backgroundMusic.Button_switch", "music", showSwitch);
  wireSwitch("ProjectNode_effectMusic.Button_switch", "effects", showSwitch);
  wireSwitch("ProjectNode_push_01.Button_switch", "pushMeal", showSwitch);
  wireSwitch("ProjectNode_push_02.Button_switch", "pushPower", showSwitch);
  bool binding = isSwitchedOn("KQ_SHOW_BINDING"), userCenter = isSwitchedOn("KQ_SHOW_USE_CENTER");
  uimap.at("Button_binding").setVisible(binding);
  uimap.at("Button_userCenter").setVisible(userCenter);
  addWays();
}

// Below those that the build shows.
void SettingLayer::addWays() {
  Node& page = uimap.at("Node_generalSet");
  const Node& above = uimap.at("Button_userCenter");
  const float step = above.size().height + gap;
  Vec2 place = above.position();
  // The new buttons start one step lower as soon as either button above shows; with both hidden
  // the first takes over the place of Button_userCenter. At a height of 60 a step is 74.
  if (above.visible() || uimap.at("Button_binding").visible()) place.y -= step;
  for (const auto& [name, window] :
       {std::pair{"gift", "RoleUIall/RoleUIView_giftConversion"},
        {"handBook", "GeneralUIall/GeneralUIView_newHandBook/GeneralUIView_newHandBook"}}) {
    addButton(page, std::string("Button_") + name, Language::text("roleui", name), window).setPosition(place);
    place.y -= step;
  }
}

void SettingLayer::wireSwitch(const char* node, const std::string& setting,
                              void (*show)(Button& button, bool on)) {
  // Where the layout has no such node, or one that is not a button, the setting just goes without
  // a switch.
  auto* button = dynamic_cast<Button*>(uimap.root->find(node));
  if (!button) return;
  show(*button, Settings::isOn(setting));
  button->onTap([button, setting, show] {
    // The state is read afresh at each tap, so a change made elsewhere in the meantime is not
    // undone by an old copy.
    bool on = !Settings::isOn(setting);
    Settings::set(setting, on ? "on" : "off");
    show(*button, on);
  });
}
