#pragma once

#include <string>

#include "engine/nodes/TextInput.h"

// A caption with a line to type into beside it, for what a developers' layout has no place for.
TextInput& addInput(Node& root, Vec2 place, const std::string& caption, float room, const std::string& hint);
