/*
 * Gives ReadAhead a slice of time per frame and shows its progress until all is read. read()
 * returns true while there is more to do.
 */
#include "app/Login/UpdateLayer.h"

#include <cmath>

#include "app/Login/CleanButton.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"
#include "game/Language.h"

namespace {

constexpr double slice = 0.012;  // seconds of a frame: all but what drawing takes

}  // namespace

UpdateLayer::UpdateLayer() : LoginScreen("LoginUIall/LoginUIView_update") {
  uimap.at("Button_update").setVisible(false);  // it begins by itself
  wireCleanButton(uimap);
  animate([this](float) { return read(); });
}

bool UpdateLayer::read() {
  data_.work(slice);
  // Rounded down, so 0.999 shows as 99 and 100 appears only at the end.
  float percent = std::floor(data_.done() * 100);
  uimap.at<ProgressBar>("LoadingBar").setPercent(percent);
  uimap.at<Label>("Text_process")
      .setText(Language::text("login", "loading", {std::to_string(static_cast<int>(percent))}));
  if (data_.done() < 1) return true;
  // The login step opens before the announcement, which is to lie over it.
  goTo("LoginUIall/LoginUIView");
  openWindow("LoginUIall/LoginUIView_announcement");
  return false;
}
