#pragma once

#include <functional>
#include <string>

#include "engine/Layout.h"

// Lists what a page hands out: rows of the table "st_goal", which the player reaches or pays for. The answer
// brings the rows up to date. Does nothing on a page without goals.
std::function<void()> fillGoals(const std::string& path, const Layout& page);
