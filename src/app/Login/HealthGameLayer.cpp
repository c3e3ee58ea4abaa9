/*
 * Waits with an empty tween, then fades the advisory out and removes it. The timer, a tap and
 * going back all end in fade().
 */
#include "app/Login/HealthGameLayer.h"

#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "engine/Motion.h"

namespace {

constexpr float shownFor = 4, fadingTime = 0.5f;  // seconds

}  // namespace

HealthGameLayer::HealthGameLayer() {
  setDrawingOrder(OrderAlert);
  uimap = KQutil::createSceneNode("GeneralUIall/GenaralUIView_healthGame");
  add(uimap.root);
  uimap.at("Panel_bg").onTap([this] { fade(); });
}

void HealthGameLayer::onEnter() {
  UILayer::onEnter();
  tween(
      *this, shownFor, [](float) {}, [this] { fade(); });
}

void HealthGameLayer::fade() {
  // After a tap at 3.8 seconds the timer still calls at 4, and a second fade would start from full
  // opacity again.
  if (fading_) return;
  fading_ = true;
  tween(
      *this, fadingTime, [this](float t) { setOpacity(255 * (1 - t)); }, [this] { removeFromParent(); });
}
