#pragma once

#include "game/Record.h"

// Who stands where in one of the player's teams, `RoleData::lineup`.
namespace Lineups {

constexpr int places = 6, mostServants = 5;

int at(const Record& lineup, int place);         // the servant; 0 for nobody
int placeOf(const Record& lineup, int servant);  // 0 when it is not there
int size(const Record& lineup);
int leader(const Record& lineup);  // the first servant; 0 for nobody

// Puts a servant at a place, or the first free one for 0. Who stands there already steps aside or, where
// another place is asked for, changes with whoever has it. The master goes with its partner. Says so when the
// team is full.
void deploy(Record& lineup, int servant, int place = 0);
// Makes it count from now on, unless nobody stands in it. Its servants leave the other teams, of which each
// keeps at least one.
bool save(const Record& lineup);
void choose(int lineup);  // to fight from now on

}  // namespace Lineups
