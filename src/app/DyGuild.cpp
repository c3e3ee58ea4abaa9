/*
 * Builds the single guild record on first use, named after the player's guild.
 */
#include "app/DyGuild.h"

#include "app/RoleData.h"

DyGuild& DyGuild::get() {
  static DyGuild data;
  return data;
}

DyGuild::DyGuild() {
  guild_info.set("name", RoleData::get().player_info.text("guild"));
}
