#pragma once

#include <string>

#include "game/Record.h"

// What developers give the player, as they typed it. Each throws std::invalid_argument, in words, where
// something is wrong, and changes nothing then.
namespace Cheats {

void giveItem(const std::string& id, const std::string& amount, const std::string& kind);
void giveAllEquipment(const std::string& amount);
// Whom the player has already gets these stars and that grade.
void giveServant(const std::string& id, const std::string& stars, const std::string& grade);
void giveAllServants(const std::string& stars, const std::string& grade);
void giveMaster(const std::string& id, const std::string& stars);
void setPlayer(const std::string& exp, const std::string& level);

// Rewrites one of the player's servants: "level", "stars", "grade", "exp" and "breakthrough", where they are
// not empty. With "slots" it wears what of "slot1" to "slot6" is there and nothing else; with "talents" it
// has "talent1" to "talent4", each "a" or "b" or not opened.
void changeServant(const std::string& id, const Record& texts);

// Where each of a servant's values comes from.
std::string accountOf(int servant);

}  // namespace Cheats
