#pragma once

#include "engine/nodes/Label.h"

// Shows the time left until midnight of the last of so many days, today being the first, as long as the label
// lives.
void countDown(Label& label, int days = 1);
