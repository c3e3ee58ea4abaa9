#pragma once

#include <string_view>

// One line on the console.
void print(std::string_view line);
