#include "app/Windows.h"

#include <map>

#include "app/Fight/FightLayer.h"
#include "app/Fight/PauseLayer.h"
#include "app/ItemSources.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/ScreenLayer.h"
#include "app/StoryLayer.h"
#include "engine/FileUtils.h"
#include "engine/Stage.h"

namespace {

using Maker = std::shared_ptr<UILayer> (*)(const std::string& about);

template <class Window>
std::shared_ptr<UILayer> make(const std::string& about) {
  if constexpr (std::is_constructible_v<Window, const std::string&>) {
    if (!about.empty()) return std::make_shared<Window>(about);
  }
  return std::make_shared<Window>();
}

// Screens with rules of their own.
const std::map<std::string, Maker>& ownWindows() {
  static const std::map<std::string, Maker> makers = {
      {"FightUIall/FightUIView", make<FightLayer>},
      {"GeneralUIall/GeneralUIView_pause", make<PauseLayer>},
      {"ItemEarn", make<ItemSources>},
      {"StoryUIall/StoryUIView", make<StoryLayer>},
  };
  return makers;
}

}  // namespace

std::shared_ptr<UILayer> makeWindow(const std::string& path) {
  size_t space = path.find(' ');
  std::string layout = path.substr(0, space);
  auto own = ownWindows().find(layout);
  if (own == ownWindows().end()) return std::make_shared<ScreenLayer>(layout);
  return own->second(space == std::string::npos ? "" : path.substr(space + 1));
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
  return !fullPath(path.substr(0, path.find(' ')) + ".xml").empty();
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
