#pragma once

#include <string>
#include <vector>

#include "game/Records.h"

// All guilds of this server: the rows of the table "guilds" and what has become of them. What a guild has
// earned, learned and written stays with it, whoever comes and goes.
namespace Guilds {

constexpr int longestName = 8;  // characters that the screens have room for

Records& all();
Record* find(const std::string& name);  // null when there is none
Record& found(const std::string& name, int flag);

std::vector<Record*> membersOf(const std::string& guild);
int mostMembers(const Record& guild);
int expNeeded(const Record& guild);  // for the next level

// What members have contributed, by "stamina", "arena" or "dungeon".
int contribution(const Record& guild, const std::string& player, const std::string& by);
int contribution(const Record& guild, const std::string& player);
int contributedToday(const Record& guild);

// The player has done something that "st_guild_work" rewards with contribution or tech points.
void credit(const std::string& deed, int times);

// The player's requests to join one, which are answered after a while.
bool asked(int guild);
void ask(int guild);  // enters at once where that needs nobody's word
void withdraw(int guild);
void withdrawAll();

void live();

}  // namespace Guilds
