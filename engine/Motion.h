#pragma once

#include <functional>

#include "engine/Node.h"

// Calls `show` with the part of the time that has passed, from 0 to 1, and `done` after that. Ends with the
// node.
void tween(Node& node, float seconds, std::function<void(float)> show, std::function<void()> done = {});

// Rises beyond 1 and settles there.
float easeOutBack(float t);
