/*
 * Turns layout paths into windows and puts them on the stage's scene. A path may carry an argument
 * after its first space; the part before it picks a maker from the table, and layouts the table
 * does not hold become a plain ScreenLayer. Open windows are not listed here: topWindow and
 * openWindows look for them anew among the scene's children, so the scene alone says what is open
 * and in which order.
 */
#include "app/shared/Windows.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "app/shared/MoveMessage.h"
#include "app/shared/ScreenLayer.h"
#include "engine/FileUtils.h"
#include "engine/Sound.h"
#include "engine/Stage.h"
#include "game/Language.h"
#include "game/Modes.h"

namespace fs = std::filesystem;

namespace {

WindowMakers makers;
std::function<void()> leave;

}  // namespace

void setWindows(WindowMakers windows) {
  makers = std::move(windows);
}

std::shared_ptr<UILayer> makeWindow(const std::string& path) {
  // "ItemEarn 20013" gives the layout "ItemEarn" and the argument "20013"; without a space, npos
  // makes substr take the whole path.
  size_t space = path.find(' ');
  std::string layout = path.substr(0, space);
  auto own = makers.find(layout);
  if (own == makers.end()) return std::make_shared<ScreenLayer>(layout);
  return own->second(space == std::string::npos ? "" : path.substr(space + 1));
}

void openWindow(const std::string& path) {
  // Modes is asked only about layouts that exist; an empty answer from it means that the window
  // may open.
  const std::string closed = windowExists(path) ? Modes::closed(path) : Language::text("common", "notOpen");
  closed.empty() ? openWindow(makeWindow(path)) : MoveMessage::show(closed);
}

void openWindow(std::shared_ptr<UILayer> window) {
  // The sound has to be read before the move below, which leaves `window` null.
  Sound::get().play(window->sound);
  Stage::get().scene().add(std::move(window));
}

bool windowExists(const std::string& path) {
  return !fullPath(path.substr(0, path.find(' ')) + ".xml").empty();
}

std::vector<std::string> layoutPaths() {
  constexpr std::string_view ending = ".xml";
  std::vector<std::string> paths;
  const std::string folder = packageFolder() + "res/screens/";
  for (const auto& entry :
       fs::recursive_directory_iterator(folder, fs::directory_options::follow_directory_symlink)) {
    const std::string file = entry.path().generic_string();
    // Cuts the folder in front and the ending behind, so "res/screens/A/B.xml" in the package
    // becomes "A/B".
    if (file.ends_with(ending))
      paths.push_back(file.substr(folder.size(), file.size() - folder.size() - ending.size()));
  }
  // Directory iteration promises no order.
  std::sort(paths.begin(), paths.end());
  return paths;
}

void placeWindows(Node& scene) {
  for (const NodePtr& child : scene.children()) {
    if (auto* window = dynamic_cast<UILayer*>(child.get())) window->place();
  }
}

UILayer* topWindow() {
  const std::vector<NodePtr>& shown = Stage::get().scene().children();
  // Counts down from the last child; the test runs before the decrement, so the unsigned index
  // never wraps inside the loop.
  for (size_t i = shown.size(); i-- > 0;) {
    if (auto* window = dynamic_cast<UILayer*>(shown[i].get())) return window;
  }
  return nullptr;
}

size_t openWindows() {
  const std::vector<NodePtr>& shown = Stage::get().scene().children();
  return static_cast<size_t>(std::count_if(shown.begin(), shown.end(), [](const NodePtr& child) {
    return dynamic_cast<UILayer*>(child.get()) != nullptr;
  }));
}

void leaveLastWindow() {
  if (leave) leave();
}

void onLeaveLastWindow(std::function<void()> action) {
  leave = std::move(action);
}
