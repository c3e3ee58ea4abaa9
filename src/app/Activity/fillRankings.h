#pragma once

#include <functional>
#include <string>

#include "engine/Layout.h"

// Shows who leads on the page of a ranking and what the places win. The answer brings it up to date; it does
// nothing on another page.
std::function<void()> fillRankings(const std::string& path, const Layout& page);
