#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// The player's guild, as it is at this moment. Members have the post "leader", "vice" or "member".
class DyGuild {
 public:
  static DyGuild get();

  Record& guild_info;  // one of `Guilds::all`; an empty one without a guild

  bool joined() const { return guild_info.has("name"); }
  std::vector<Record*> members() const;  // by post and contribution
  int rank() const;                      // among all guilds by fight power
  bool mayLead() const;                  // otherwise says so

  void join(const Record& guild, const std::string& post = "member");
  void leave();  // the guild ends with its leader's leaving

  void setPost(Record& member, const char* post);  // a new leader takes the player's place
  void dismiss(Record& member);

  // Paid in diamonds; false when the name cannot be taken or the means are missing.
  static constexpr int foundingPrice = 500, namePrice = 1000;
  bool found(const std::string& name, int flag);
  bool rename(const std::string& name);

  // Those who ask to join it.
  std::vector<Record*> requests() const;
  bool accept(Record& player);
  void refuse(Record& player);
  void answerAll(bool yes);
  // From this level on nobody has to be asked, while that is on.
  void acceptFrom(int level);
  void acceptAutomatically(bool on);
  void live();
};
