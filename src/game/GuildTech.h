#pragma once

#include <string>
#include <vector>

#include "game/Record.h"
#include "game/Rewards.h"

// The guild's technology: rows of the table "st_guild_tech" and how far the guild has come with them.
namespace GuildTech {

constexpr int skills = 1, glory = 2, welfare = 3, shelves = 4;  // their pages

std::vector<const Record*> ofPage(int page);
int level(const Record& tech);
bool complete(const Record& tech);                    // there is no higher level
int guildLevelNeeded(const Record& tech);             // for the next level
int price(const Record& tech, const char* currency);  // "diamond" or "points"
std::string effect(const Record& skill, int level);
std::string nameAndLevel(const Record& tech);

// Pays for the next level, or says what it lacks.
void raise(const Record& tech, const char* currency);

// What the flag's glory gives all servants of the members, a promise a colour: "生命 +10%".
std::vector<std::string> gains();

// What members of a low level may take once a day.
std::vector<Reward> welfareAt(int level);
bool welfareTaken();
void takeWelfare();

// From which level of the shelves on the guild's store has it; 0 for what it sells in any case.
int opensAt(int item);
bool sells(int item);  // already

}  // namespace GuildTech
