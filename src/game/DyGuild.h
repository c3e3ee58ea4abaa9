#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// The player's guild. Members have the post "leader", "vice" or "member".
class DyGuild {
 public:
  static DyGuild& get();
  DyGuild();

  Record guild_info;  // a row of the table "guilds"; empty without a guild

  bool joined() const { return guild_info.has("name"); }
  std::vector<Record*> members() const;  // by post and contribution
  int rank() const;                      // among all guilds by fight power

  void join(const Record& guild, const std::string& post = "member");
  void leave();  // the guild ends with its leader's leaving
  void rename(const std::string& name);
  void set(const std::string& value, const std::string& to);
};

// Who belongs to a guild.
std::vector<Record*> membersOf(const std::string& guild);
