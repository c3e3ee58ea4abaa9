#pragma once

#include <string>

// A whole number as somebody typed it. Throws std::invalid_argument, in words for the player, where the text
// is none or lies outside these bounds.
int typedNumber(const std::string& text, int least, int most);
