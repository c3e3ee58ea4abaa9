#pragma once

#include "engine/nodes/TextInput.h"
#include "game/checkGuildName.h"

// Keeps an input from taking a longer name than a guild can have.
inline void limitGuildName(TextInput& input) {
  input.set({"max", std::to_string(longestGuildName)});
  input.set({"limit", "on"});
}
