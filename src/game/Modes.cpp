/*
 * Compares the player's level with the one that each mode asks for.
 */
#include "game/Modes.h"

#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"

bool Modes::isOpen(const Record& mode) {
  return RoleData::get().player_info.whole("level") >= mode.whole("level");
}

std::string Modes::closed(const std::string& window) {
  for (const auto& [id, mode] : ConfigData::table("st_mode")) {
    // A window belongs to a mode when its name begins with the mode's, so windows with longer
    // names are closed along with it.
    if (window.starts_with(mode.text("window")) && !isOpen(mode))
      return Language::text("tips", "opensAt", {mode.text("level")});
  }
  return "";
}
