/*
 * Places a window when it enters, keeps its refreshers registered while it is on the screen, and
 * makes the cover behind it on demand.
 */
#include "app/shared/UILayer.h"

#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/Stage.h"
#include "engine/nodes/Panel.h"

void UILayer::onEnter() {
  place();
  // The address is the key by which onExit() removes it; elements of a std::list never move.
  for (const auto& refresh : followed_) KqEventCenter::RegisterEvent(KqEvent::Changed, &refresh, refresh);
}

void UILayer::onExit() {
  for (const auto& refresh : followed_) KqEventCenter::RemoveEvent(KqEvent::Changed, &refresh);
}

void UILayer::place() {
  if (uimap.root) {
    placeOnDisplay(*uimap.root);
    if (Node* talk = uimap["ProjectNode_talk"]) spanDisplay(*talk);
  }
  if (cover_) cover_->setSize(Stage::get().size());
}

void UILayer::cover(float opacity) {
  if (!cover_) cover_ = make<Panel>();
  cover_->setDrawingOrder(-2);
  if (opacity > 0) cover_->setFill({0, 0, 0}, opacity);
}

void UILayer::follow(std::function<void()> refresh) {
  refresh();
  // Registered only at the next onEnter(), so call this before the window opens.
  followed_.push_back(std::move(refresh));
}

void UILayer::back() {
  openWindows() > 1 ? removeFromParent() : leaveLastWindow();
}
