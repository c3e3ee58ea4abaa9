#pragma once

#include <functional>

#include "engine/Layout.h"

// Wires the page of the month cards. The answer brings it up to date; it does nothing on another page.
std::function<void()> fillMonthCards(const Layout& page);
