#pragma once

#include "game/Record.h"

// Where servants train while the player is busy elsewhere. Places count from 0.
namespace Dojo {

const Record& grade(size_t place);  // a row of the table "st_dojo"
int vipFor(size_t place);           // the VIP level that opens it
bool isOpen(size_t place);
Record* trainee(size_t place);  // null when nobody trains there
int placeOf(int servant);       // -1 when it does not train

// Hands out the experience of the time that has passed.
void collect();

// Sends a servant to a place, or nobody: 0.
void send(size_t place, int servant);
void upgrade(size_t place);

}  // namespace Dojo
