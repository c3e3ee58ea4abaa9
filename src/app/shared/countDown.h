#pragma once

#include <functional>
#include <string>

#include "engine/nodes/Label.h"

// Shows what `text` says, each second anew, as long as the label lives.
void showEverySecond(Label& label, std::function<std::string()> text);

// Until midnight of the last of so many days, today being the first.
std::string timeLeft(int days);
void countDown(
    Label& label, std::function<int()> days = [] { return 1; });
