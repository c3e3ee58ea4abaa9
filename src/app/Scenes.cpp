#include "app/Scenes.h"

#include "app/Windows.h"

namespace {

const char* firstWindow(const std::string& scene) {
  if (scene == "LaunchScene") return "GeneralUIall/GenaralUIView_healthGame";
  if (scene == "LoginScene") return "LoginUIall/LoginUIView";
  if (scene == "MainScene") return "MainUIView";
  return nullptr;
}

}  // namespace

NodePtr makeScene(const std::string& name) {
  auto scene = std::make_shared<Node>();
  const char* window = firstWindow(name);
  scene->add(makeWindow(window ? window : name));
  return scene;
}
