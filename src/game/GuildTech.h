#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// The guild's technology: rows of the table "st_guild_tech" and how far the guild has come with them.
namespace GuildTech {

std::vector<const Record*> ofPage(int page);
int level(const Record& tech);
int guildLevelNeeded(const Record& tech);             // for the next level
int price(const Record& tech, const char* currency);  // "diamond" or "points"
std::string effect(const Record& skill, int level);
std::string nameAndLevel(const Record& tech);

// Pays for the next level, or says what it lacks.
void raise(const Record& tech, const char* currency);

}  // namespace GuildTech
