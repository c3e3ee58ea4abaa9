#pragma once

#include <string>

// Functions that every window may use.

// Whether a feature switch of the build flags is on.
bool isSwitchedOn(const std::string& flag);
