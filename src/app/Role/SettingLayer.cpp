#include "app/Role/SettingLayer.h"

#include "app/public/GlobalHelper.h"
#include "app/shared/Pieces.h"
#include "app/shared/Settings.h"
#include "app/shared/Windows.h"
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
  addGiftButton();
}

// The layout has none that leads to the gift codes.
void SettingLayer::addGiftButton() {
  const Node& above = uimap.at("Button_userCenter");
  auto* button = uimap.at("Node_generalSet").make<Button>();
  button->setName("Button_gift");
  button->setImages("UI/GeneralUI/button/general_button_01.png");
  button->setSize(above.size());
  const bool alone = !above.visible() && !uimap.at("Button_binding").visible();
  button->setPosition(above.position() - Vec2{0, alone ? 0 : above.size().height + gap});
  for (const auto& [name, value] : {std::pair{"title-size", "24"}, {"title-ink", "255 255 255"}})
    button->set({name, value});
  button->setTitle(Language::text("roleui", "gift"));
  button->onTap([] { openWindow("RoleUIall/RoleUIView_giftConversion"); });
}

void SettingLayer::wireSwitch(const char* node, const std::string& setting,
                              void (*show)(Button& button, bool on)) {
  auto* button = dynamic_cast<Button*>(nodeAt(*uimap.root, node));
  if (!button) return;
  show(*button, Settings::isOn(setting));
  button->onTap([button, setting, show] {
    bool on = !Settings::isOn(setting);
    Settings::set(setting, on ? "on" : "off");
    show(*button, on);
  });
}
