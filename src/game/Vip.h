#pragma once

#include "game/Record.h"

// What the player's VIP level grants: a row of the table "st_vip".
const Record& vip();
int vipLevel();

// Adds diamonds that the player has recharged, and what comes on top; enough of them raise the VIP level.
void recharge(int diamonds, int bonus);
int rechargedOn(int weekday, int week);  // 1 Monday to 7 Sunday, of the running week or the one before
int rechargedOnVisit(int visit);         // on the first day on which the player came, the second and so on
