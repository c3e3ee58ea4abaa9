#pragma once

#include "game/Record.h"

// The items of the table "st_item". Currencies are items too.
namespace Items {

constexpr int gold = 1, diamond = 2, stamina = 3, redPacket = 30012;

}  // namespace Items

// The record of an item or of somebody of the table "st_servant".
const Record& itemRecord(int id);
