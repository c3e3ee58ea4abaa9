#pragma once

#include <string>

#include "game/Record.h"

// The special modes: rows of the table "st_mode". They open one after the other, as the player rises.
namespace Modes {

bool isOpen(const Record& mode);
// Why the player cannot enter a window yet; empty when it is open, or belongs to no mode.
std::string closed(const std::string& window);

}  // namespace Modes
