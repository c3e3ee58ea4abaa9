#include "app/shared/Shortage.h"

#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/makeRoom.h"
#include "game/Language.h"

void Shortage::show(const std::string& currency) {
  auto window = std::make_shared<ScreenLayer>("GeneralUIall/GenaralUIView_confirm_DiamondGold");
  auto& text = window->uimap.at<Label>("Text_tip_N");
  text.setText(Language::text("tips", "short." + currency));
  makeRoom(text);
  window->uimap.at("Button_Y").onTap([prompt = window.get()] {
    prompt->removeFromParent();
    openWindow("PayUIall/PayUIView");
  });
  openWindow(window);
}
