#include "game/DyGuild.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/Players.h"
#include "game/Rankings.h"
#include "game/RoleData.h"

namespace {

int order(const Record& member) {
  const std::string& post = member.text("post");
  return post == "leader" ? 0 : post == "vice" ? 1 : 2;
}

}  // namespace

DyGuild& DyGuild::get() {
  return Game::state<DyGuild>();
}

DyGuild::DyGuild() {
  for (const auto& [id, guild] : ConfigData::table("guilds")) {
    if (guild.text("name") == RoleData::get().player_info.text("guild")) guild_info = guild;
  }
}

std::vector<Record*> DyGuild::members() const {
  std::vector<Record*> members = membersOf(guild_info.text("name"));
  std::stable_sort(members.begin(), members.end(), [](const Record* a, const Record* b) {
    return order(*a) != order(*b) ? order(*a) < order(*b)
                                  : a->number("contribution") > b->number("contribution");
  });
  return members;
}

int DyGuild::rank() const {
  return Rankings::ownPlace(Rankings::by("guild_power"));
}

void DyGuild::join(const Record& guild, const std::string& post) {
  guild_info = guild;
  RoleData::get().player_info.set("guild", guild.text("name"));
  RoleData::get().player_info.set("post", post);
}

void DyGuild::leave() {
  if (RoleData::get().player_info.text("post") == "leader") {
    for (Record* member : members()) member->set("guild", "");
  }
  join({}, "");
}

void DyGuild::rename(const std::string& name) {
  for (Record* member : members()) member->set("guild", name);
  RoleData::get().player_info.set("guild", name);
  set("name", name);
}

void DyGuild::set(const std::string& value, const std::string& to) {
  guild_info.set(value, to);
}

std::vector<Record*> membersOf(const std::string& guild) {
  std::vector<Record*> members;
  for (Record& player : knownPlayers()) {
    if (player.text("guild") == guild) members.push_back(&player);
  }
  return members;
}
