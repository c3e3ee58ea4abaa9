#pragma once

#include <string>

#include "engine/nodes/Button.h"

// For a way that the layout has no button for: opens the window when tapped.
Button& addButton(Node& parent, const std::string& name, const std::string& title, const std::string& window);
