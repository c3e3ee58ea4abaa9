#pragma once

#include "game/Record.h"

// The six pieces of equipment that a servant wears before it can advance.
namespace Equipment {

constexpr int slots = 6;

// What can be done about a slot.
enum class State { Worn, Wearable, Compoundable, Missing };

int item(const Record& servant, int slot);  // slots count from 1
State state(const Record& servant, int slot);
bool complete(const Record& servant);
bool mayAdvance(const Record& servant);  // complete, and not on the highest grade

void wear(Record& servant, int slot);  // takes the piece from the player's bag
bool wearAll(Record& servant);         // false when there was nothing to wear

// Leaves the equipment behind for the next grade; says so when there is none.
bool advance(Record& servant);

}  // namespace Equipment
