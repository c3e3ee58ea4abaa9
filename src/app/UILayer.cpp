#include "app/UILayer.h"

#include "app/KQutil.h"

void UILayer::place() {
  if (uimap.root) KQutil::placeOnDisplay(*uimap.root);
}

void UILayer::back() {
  removeFromParent();
}
