#pragma once

#include <cstdint>
#include <string>

// Writes RGBA rows from the top; false when the file cannot be written.
bool writePng(const std::string& file, int width, int height, const uint8_t* rgba);
