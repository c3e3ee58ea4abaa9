/*
 * Builds one login step from its layout path and replaces it by the next.
 */
#include "app/Login/LoginScreen.h"

#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "app/shared/placeOnDisplay.h"

LoginScreen::LoginScreen(const std::string& path) {
  setDrawingOrder(OrderWindow - 1);
  uimap = KQutil::createSceneNode(path);
  if (!uimap["ProjectNode_bg"]) {
    background_ = add(KQutil::createSceneNode("LoginUIall/LoginUIView_background").root);
  }
  add(uimap.root);
}

void LoginScreen::place() {
  UILayer::place();
  if (background_) placeOnDisplay(*background_);
}

void LoginScreen::goTo(const std::string& path) {
  // The next step opens first; the removal comes last because this layer may not outlive it.
  openWindow(path);
  removeFromParent();
}
