#pragma once

#include <functional>

#include "engine/nodes/Label.h"

// Shows the time left until the next midnight as long as the label lives, or until a later one: `days`
// answers how many there are left, today being the first.
void countDown(
    Label& label, std::function<int()> days = [] { return 1; });
