#include "game/checkGuildName.h"

#include "game/DyGuild.h"
#include "game/Language.h"
#include "game/Notices.h"

bool checkGuildName(const std::string& name) {
  bool missing = name.empty();
  if (!missing && membersOf(name).empty()) return true;
  Notices::say(Language::text("guild", missing ? "nameMissing" : "nameTaken"));
  return false;
}
