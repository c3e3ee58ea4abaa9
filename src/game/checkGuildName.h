#pragma once

#include <string>

constexpr int longestGuildName = 8;  // characters that the screens have room for

// Whether a guild can take that name; says what is wrong with it.
bool checkGuildName(const std::string& name);
