#pragma once

#include "engine/nodes/TextInput.h"
#include "game/Guilds.h"

// Keeps an input from taking a longer name than a guild can have.
inline void limitGuildName(TextInput& input) {
  input.set({"max", std::to_string(Guilds::longestName)});
  input.set({"limit", "on"});
}
