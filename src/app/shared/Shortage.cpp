/*
 * Fills a confirmation window for the currency that is short and lets its button lead where the
 * currency bar's own button leads.
 */
#include "app/shared/Shortage.h"

#include <map>

#include "app/shared/CurrencyBar.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/makeRoom.h"
#include "game/Language.h"

namespace {

// Of the currency bar. The prompt leads to where they do.
const std::map<std::string, const char*> plusButtons = {
    {"gold", "Button_buyCoin"}, {"diamond", "Button_buyDiamond"}, {"power", "Button_buyPower"}};

}  // namespace

void Shortage::show(const std::string& currency) {
  auto window = std::make_shared<ScreenLayer>("GeneralUIall/GenaralUIView_confirm_DiamondGold");
  auto& text = window->uimap.at<Label>("Text_tip_N");
  text.setText(Language::text("tips", "short." + currency));
  makeRoom(text);
  if (currency != "diamond") window->uimap.at<Label>("Text_Y_N").setText(Language::text("tips", "getMore"));
  // The handler keeps a bare pointer: a shared one, held by the window's own button, would keep
  // the window alive for good.
  window->uimap.at("Button_Y")
      .onTap([prompt = window.get(), source = currencySource(plusButtons.at(currency))] {
        prompt->removeFromParent();
        openWindow(source);
      });
  openWindow(window);
}
