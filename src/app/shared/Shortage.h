#pragma once

#include <string>

// The prompt for a currency of the player that is too low: "gold", "diamond" or "power".
namespace Shortage {

void show(const std::string& currency);

}  // namespace Shortage
