/*
 * Changes the name and portrait in the player's own record. A new name passes the free checks
 * first and is paid for last, so a refused one costs nothing.
 */
#include "game/Profile.h"

#include <algorithm>

#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

void say(const char* text, std::initializer_list<std::string> values = {}) {
  Notices::say(Language::text("roleui", text, values));
}

// The list holds the player too, so rename compares with the own name before it asks here.
bool isTaken(const std::string& name) {
  const std::vector<Record>& players = knownPlayers();
  return std::any_of(players.begin(), players.end(),
                     [&](const Record& player) { return player.text("name") == name; });
}

}  // namespace

bool Profile::rename(const std::string& name, int diamonds) {
  Record& player = RoleData::get().player_info;
  // The comma drops the void result of say and returns false.
  if (name.empty()) return say("nameMissing"), false;
  if (name == player.text("name")) return say("nameSame"), false;
  if (isTaken(name)) return say("nameTaken"), false;
  if (!pay({{Items::diamond, diamonds}})) return false;
  player.set("name", name);
  say("named", {name});
  return true;
}

void Profile::setPortrait(int master) {
  RoleData::get().player_info.set("icon_id", master);
}
