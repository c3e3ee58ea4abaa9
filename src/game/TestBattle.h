#pragma once

#include "fight/BattleRecords.h"
#include "game/Record.h"

// The battle that developers put together, to see what a value does. The writable folder keeps it.
namespace TestBattle {

const BattleRecord& get();  // as it was saved or, at first, the player's team against a row of "st_fight"
bool save();
void takeTeam();         // puts the player's own team, as it is now, on the left side
void setSeed(int seed);  // 0 for any

// Units and masters as texts, each value under its name in the record: "level", "WULI_ATTACK", "curse".
// Skills are written as "601201" or, on another level than the first, "601201:5". Empty for an empty place.
Record unit(int side, int place);
Record master(int side);
// Puts them there; without a "static_id" or a "master_id" the place is left empty. Throws
// std::invalid_argument, in words for the player, where a value is wrong, and changes nothing then.
void setUnit(int side, int place, const Record& texts);
void setMaster(int side, const Record& texts);

}  // namespace TestBattle
