#include "game/Profile.h"

#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

void say(const char* text, std::initializer_list<std::string> values = {}) {
  Notices::say(Language::text("roleui", text, values));
}

}  // namespace

bool Profile::rename(const std::string& name, int diamonds) {
  Record& player = RoleData::get().player_info;
  if (name.empty()) return say("nameMissing"), false;
  if (name == player.text("name")) return say("nameSame"), false;
  if (!pay({{Items::diamond, diamonds}})) return false;
  player.set("name", name);
  say("named", {name});
  return true;
}

void Profile::setPortrait(int master) {
  RoleData::get().player_info.set("icon_id", master);
}
