#include "app/Connect/ConnectLayer.h"

#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"

namespace {

constexpr float coverOpacity = 150;
constexpr float apart = 105;   // of each button from the middle; as laid out, they touch
constexpr float patience = 3;  // seconds; finding the server's address can take far longer

}  // namespace

ConnectLayer::ConnectLayer(std::function<void()> reconnect, std::function<void()> logInAgain) {
  setDrawingOrder(OrderConnection);
  cover(coverOpacity);
  uimap = KQutil::createSceneNode("Connect");
  add(uimap.root);
  // The outer two wear each other's pictures, and players go by what they read.
  Node &again = uimap.at("Button_reconnect"), &retry = uimap.at("Button_relogin");
  again.setPosition({-apart, again.position().y});
  again.onTap(std::move(logInAgain));
  retry.setPosition({apart, retry.position().y});
  retry.onTap(std::move(reconnect));
  uimap.at("Button_relogin_01").setVisible(false);
  uimap.root->animate([this](float seconds) {
    waited_ += seconds;
    if (waited_ >= patience) offerChoice(true);
    return true;
  });
}

void ConnectLayer::offerChoice(bool offer) {
  for (const char* button : {"Button_reconnect", "Button_relogin"}) uimap.at(button).setVisible(offer);
  waited_ = 0;
}
