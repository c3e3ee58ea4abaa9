#pragma once

#include <functional>
#include <string>

#include "engine/nodes/Label.h"

// Shows what `text` says, each second anew, as long as the label lives.
void showEverySecond(Label& label, std::function<std::string()> text);

// Shows the time left until midnight of the last of so many days, today being the first, as long as the label
// lives.
void countDown(
    Label& label, std::function<int()> days = [] { return 1; });
// Days until the week ends, today being the first.
int daysOfWeekLeft();
