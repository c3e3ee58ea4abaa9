/*
 * Tells the player which currency is short and leads from there to the window for paying. The text
 * depends on the currency: "gold" looks up "short.gold" among the tips.
 */
#include "app/Shortage.h"

#include "app/Language.h"
#include "app/ScreenLayer.h"
#include "app/Windows.h"
#include "app/makeRoom.h"

void Shortage::show(const std::string& currency) {
  auto window = std::make_shared<ScreenLayer>("GeneralUIall/GenaralUIView_confirm_DiamondGold");
  auto& text = window->uimap.at<Label>("Text_tip_N");
  text.setText(Language::text("tips", "short." + currency));
  makeRoom(text);
  // A bare pointer, because a shared one held by the window's own button would keep the window
  // alive for good.
  window->uimap.at("Button_Y").onTap([prompt = window.get()] {
    prompt->removeFromParent();
    openWindow("PayUIall/PayUIView");
  });
  openWindow(window);
}
