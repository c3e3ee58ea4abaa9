#pragma once

#include <string>

// Hands a text to the device's clipboard. False when that fails; without a display there is none to fail.
bool copyToClipboard(const std::string& text);
