#include "app/UILayer.h"

#include "app/Alert.h"
#include "app/KQutil.h"
#include "app/Language.h"
#include "app/MyApp.h"
#include "app/Windows.h"

void UILayer::place() {
  if (uimap.root) KQutil::placeOnDisplay(*uimap.root);
}

void UILayer::back() {
  if (openWindows() > 1) return removeFromParent();
  Alert::show(Language::text("common", "leave"), Language::text("common", "leaveText"), Alert::TYPE_YES_NO,
              [](bool yes) {
                if (yes) MyApp::get().leave();
              });
}
