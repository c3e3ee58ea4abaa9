#pragma once

#include <functional>

#include "engine/Node.h"

// The tabs of the church's pages, one for each class of servants: marks the chosen one and wires them all.
void showClassTabs(Node& page, int career, const std::function<void(int career)>& choose);
