#pragma once

#include "game/Record.h"

// What the player's VIP level grants: a row of the table "st_vip".
const Record& vip();
int vipLevel();
