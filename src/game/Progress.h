#pragma once

#include <string>

// How far the player has come in what tasks and goals ask for: one of the player's own values, such as
// "level", or a measure of what the player has.
int progressIn(const std::string& what);
