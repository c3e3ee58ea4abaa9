#pragma once

#include <string>

#include "engine/Node.h"
#include "game/Record.h"

// Fills the three lines of what a treasure's level brings, as "物理攻击+260". `lines` is their name up to the
// number.
void showTreasureGains(Node& panel, const std::string& lines, const std::string& first, int gain,
                       const char* unit);
// Tells what a servant's treasure is and what its levels bring.
void describeTreasure(const Record& servant);
// Offers the treasure to a servant that does not wear it yet.
void offerTreasure(const Record& servant);
