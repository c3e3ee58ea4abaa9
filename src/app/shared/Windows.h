#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/shared/Order.h"
#include "app/shared/UILayer.h"

// Who makes the windows with rules of their own, by their layouts. "about" is what the window is about.
using WindowMakers = std::map<std::string, std::shared_ptr<UILayer> (*)(const std::string& about)>;
void setWindows(WindowMakers windows);

// The window that belongs to a layout: its own class where it has rules of its own, else the general one.
// What the window is about may follow the path, as in "ItemEarn 20013". Throws when there is no such layout.
std::shared_ptr<UILayer> makeWindow(const std::string& path);

// Opens the window of that layout over what is shown. A screen that is not there yet, or not for the player's
// level, answers with a floating message.
void openWindow(const std::string& path);
void openWindow(std::shared_ptr<UILayer> window);

// Whether a layout of that path exists.
bool windowExists(const std::string& path);
// The paths of all packaged layouts.
std::vector<std::string> layoutPaths();

// Puts every open window where it belongs on a display of another size.
void placeWindows(Node& scene);

// The topmost open window; null when there is none.
UILayer* topWindow();
size_t openWindows();  // how many

// What the back key does when only one window is left.
void leaveLastWindow();
void onLeaveLastWindow(std::function<void()> action);
