#pragma once

#include <string>

#include "engine/Layout.h"

// Shows the days of a sign-in page: those gone by are covered, today's reward waits to be claimed. Does
// nothing on any other page.
void fillDays(const std::string& path, const Layout& page);
