#pragma once

#include "game/Record.h"

// The items of the table "st_item". Currencies are items too.
namespace Items {

constexpr int gold = 1, diamond = 2, stamina = 3, redPacket = 30012;
constexpr int herb = 30010;       // restores stamina
constexpr int curseMark = 30031;  // strengthens curses and techniques
constexpr int techPoint = 38001;  // of the guild, where the player has one

}  // namespace Items

// The record of an item or of somebody of the table "st_servant".
const Record& itemRecord(int id);
