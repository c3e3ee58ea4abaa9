/*
 * Builds a scene as a plain node and adds its windows in the order in which firstWindows() lists
 * them. For the main scene that list depends on the player: a missing name comes first, then the
 * guide, then a promotion.
 */
#include "app/Scenes.h"

#include "app/Guide/Guide.h"
#include "app/public/GlobalHelper.h"
#include "app/shared/FrameRate.h"
#include "app/shared/Windows.h"
#include "config.h"
#include "game/Promotion.h"
#include "game/RoleData.h"

namespace {

std::vector<std::string> firstWindows(const std::string& scene) {
  if (scene == "LaunchScene") {
    std::vector<std::string> windows = {"LoginUIall/LoginUIView_update"};
    if (isSwitchedOn("KQ_SHOW_HEALTHGAME")) windows.push_back("GeneralUIall/GenaralUIView_healthGame");
    return windows;
  }
  if (scene == "LoginScene") return {"LoginUIall/LoginUIView", "LoginUIall/LoginUIView_announcement"};
  if (scene == "MainScene") {
    if (RoleData::get().player_info.text("name").empty())
      return {"MainUIView", "GeneralUIall/GeneralUIView_setName"};
    // The order of the two tests matters: while the guide is due, announce() is not even called.
    if (Guide::isDue() || !Promotion::announce()) return {"MainUIView"};
    return {"MainUIView", "GeneralUIall/GeneralUIView_tip_main"};
  }
  return {scene};
}

}  // namespace

NodePtr makeScene(const std::string& name) {
  auto scene = std::make_shared<Node>();
  for (const std::string& window : firstWindows(name)) scene->add(makeWindow(window));
  // Asked apart from the list of windows, so a player without a name can get the prompt and the
  // guide together.
  if (name == "MainScene" && Guide::isDue()) scene->make<Guide>()->setDrawingOrder(OrderGuide);
  if (SHOW_FRAME_RATE) scene->make<FrameRate>();
  return scene;
}
