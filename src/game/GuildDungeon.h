#pragma once

#include "game/Battles.h"
#include "game/Record.h"

// The monsters that invade the guild's land every day: rows of "st_guild_foe". Members fight them together,
// so they keep their wounds until the next day. When their boss has fallen, stronger ones come.
namespace GuildDungeon {

constexpr int tries = 2;  // a day

int level();
int triesLeft();
bool fallen(const Record& foe);

// Counts a try, or says why there is no fight.
bool enter(const Record& foe);
BattleRecord battle(const Record& foe);
int settle(const Record& foe, const BattleResult& result);  // answers the gold that it brings

void live();

}  // namespace GuildDungeon
