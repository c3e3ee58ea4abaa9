/*
 * Accepts a guild name if it has something besides spaces and no members are found under it, and
 * otherwise shows a message.
 */
#include "app/Guild/checkGuildName.h"

#include "app/Guild/DyGuild.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "engine/nodes/TextInput.h"

bool checkGuildName(const std::string& name) {
  // An empty name holds no such character either, so it too counts as missing.
  bool missing = name.find_first_not_of(' ') == std::string::npos;
  if (!missing && membersOf(name).empty()) return true;
  MoveMessage::show(Language::text("guild", missing ? "nameMissing" : "nameTaken"));
  return false;
}

void limitGuildName(TextInput& input) {
  input.set({"max", "8"});
  input.set({"limit", "on"});
}
