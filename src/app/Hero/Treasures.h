#pragma once

#include <string>

#include "engine/Node.h"
#include "game/Record.h"

// The treasure that some servants have of their own.
namespace Treasures {

// Fills the three lines of what a level brings, as "物理攻击+260". `lines` is their name up to the number.
void showGains(Node& panel, const std::string& lines, const std::string& first, int gain, const char* unit);
// Tells what the treasure is and what its levels bring.
void describe(const Record& servant);
// Offers the treasure to a servant that does not wear it yet.
void offer(Record& servant);

}  // namespace Treasures
