/*
 * Ties a window's event handlers to its time on the screen: they are registered on entering and
 * removed on leaving, so a window can come back and be refreshed again.
 */
#include "app/UILayer.h"

#include "app/Alert.h"
#include "app/KQutil.h"
#include "app/Language.h"
#include "app/MyApp.h"
#include "app/Windows.h"
#include "engine/Stage.h"
#include "engine/nodes/Panel.h"

void UILayer::onEnter() {
  place();
  // The element's address identifies the registration. It stays valid while `follow` adds more,
  // since a list never moves its elements.
  for (const Followed& each : followed_) KqEventCenter::RegisterEvent(each.event, &each, each.refresh);
}

void UILayer::onExit() {
  for (const Followed& each : followed_) KqEventCenter::RemoveEvent(each.event, &each);
}

void UILayer::place() {
  if (uimap.root) KQutil::placeOnDisplay(*uimap.root);
  if (cover_) cover_->setSize(Stage::get().size());
}

void UILayer::cover(float opacity) {
  if (!cover_) cover_ = make<Panel>();
  cover_->setDrawingOrder(-2);
  // At opacity 0 the panel is still created, but gets no fill.
  if (opacity > 0) cover_->setFill({0, 0, 0}, opacity);
}

void UILayer::follow(KqEvent event, std::function<void()> refresh) {
  followed_.push_back({event, std::move(refresh)});
}

void UILayer::back() {
  if (openWindows() > 1) return removeFromParent();
  Alert::show(Language::text("common", "leave"), Language::text("common", "leaveText"), Alert::TYPE_YES_NO,
              [](bool yes) {
                if (yes) MyApp::get().leave();
              });
}
