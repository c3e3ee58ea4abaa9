#pragma once

#include <vector>

#include "game/Record.h"

// The ten stores of the table "st_store": what lies on their shelves today, and what the player pays for it.
namespace Stores {

constexpr int count = 10;
constexpr int shelves = 3;  // for goods, for equipment, for fragments of servants

constexpr int refreshItem = 30029;

int currency(int store);  // an item
int shelfOf(int item);

// Rows of the table "st_goods". Each day and each refresh bring others.
std::vector<const Record*> goods(int store, int shelf);
bool offers(int store, int item);

int price(int store, const Record& goods);
int left(int store, const Record& goods);  // how often the player can still buy it today
bool locked(const Record& goods);          // until the player has its VIP level
// False, and the player is told why, when it cannot be.
bool buy(int store, const Record& goods, int times);

int refreshesADay();  // in all stores
int refreshesLeft();
bool refresh(int store);

// What one of an item costs in gold; 0 for what no store sells or takes.
int worth(int item);

}  // namespace Stores
