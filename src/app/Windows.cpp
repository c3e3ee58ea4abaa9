#include "app/Windows.h"

#include <map>

#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/ScreenLayer.h"
#include "engine/FileUtils.h"
#include "engine/Stage.h"

namespace {

using Maker = std::shared_ptr<UILayer> (*)();

template <class Window>
std::shared_ptr<UILayer> make() {
  return std::make_shared<Window>();
}

// Screens with rules of their own.
const std::map<std::string, Maker>& ownWindows() {
  static const std::map<std::string, Maker> makers = {};
  return makers;
}

}  // namespace

std::shared_ptr<UILayer> makeWindow(const std::string& path) {
  auto own = ownWindows().find(path);
  return own != ownWindows().end() ? own->second() : std::make_shared<ScreenLayer>(path);
}

void openWindow(const std::string& path) {
  if (windowExists(path)) {
    openWindow(makeWindow(path));
  } else {
    MoveMessage::show(Language::text("common", "notOpen"));
  }
}

void openWindow(std::shared_ptr<UILayer> window) {
  Stage::get().scene().add(std::move(window));
}

bool windowExists(const std::string& path) {
  return !fullPath(path + ".xml").empty();
}

void placeWindows(Node& scene) {
  for (const NodePtr& child : scene.children()) {
    if (auto* window = dynamic_cast<UILayer*>(child.get())) window->place();
  }
}

UILayer* topWindow() {
  const std::vector<NodePtr>& shown = Stage::get().scene().children();
  for (size_t i = shown.size(); i-- > 0;) {
    if (auto* window = dynamic_cast<UILayer*>(shown[i].get())) return window;
  }
  return nullptr;
}
