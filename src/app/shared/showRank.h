#pragma once

#include <string>

#include "engine/Node.h"

// A place in a ranking: a picture for the first three, a number for all others, both on one spot. Who has
// none is told so.
void showPlace(Node& row, const char* picture, const char* number, int place);

// The player's own card of a ranking of "game/Rankings".
void showOwnRank(Node& card, const std::string& ranking);

// What somebody has come to there.
std::string rankedValue(double value);
