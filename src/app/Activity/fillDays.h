#pragma once

#include <functional>

#include "engine/Layout.h"
#include "game/Record.h"

// Shows the days of an activity to sign for: what has been taken is covered, the next reward waits. The
// answer brings them up to date; it does nothing on another page.
std::function<void()> fillDays(const Record& activity, const Layout& page);
