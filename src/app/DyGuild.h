#pragma once

#include "app/Record.h"

// The player's guild.
class DyGuild {
 public:
  static DyGuild& get();

  Record guild_info;  // name; empty without a guild

 private:
  DyGuild();
};
