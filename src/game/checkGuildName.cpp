/*
 * Accepts a guild name that is not empty and that no guild is found under; otherwise says which of
 * the two failed.
 */
#include "game/checkGuildName.h"

#include "game/Guilds.h"
#include "game/Language.h"
#include "game/Notices.h"

bool checkGuildName(const std::string& name) {
  bool missing = name.empty();
  if (!missing && !Guilds::find(name)) return true;
  Notices::say(Language::text("guild", missing ? "nameMissing" : "nameTaken"));
  return false;
}
