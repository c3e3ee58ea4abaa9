#pragma once

#include <string>

class TextInput;

// Whether a guild can take that name; says what is wrong with it.
bool checkGuildName(const std::string& name);
// Keeps an input from taking a longer one than the screens have room for.
void limitGuildName(TextInput& input);
