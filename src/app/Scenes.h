#pragma once

#include <string>

#include "engine/Node.h"

// The scenes of the client by name: "LaunchScene", "LoginScene" and "MainScene". Any other name is the path
// of a layout, whose window is shown alone.
NodePtr makeScene(const std::string& name);
