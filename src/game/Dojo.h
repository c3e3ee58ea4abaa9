#pragma once

#include <cstddef>
#include <optional>

#include "game/Record.h"

// Where servants train while the player is busy elsewhere. Places count from 0.
namespace Dojo {

const Record& grade(size_t place);  // a row of the table "st_dojo"
int vipFor(size_t place);           // the VIP level that opens it
int placesWith(int vipLevel);       // how many it opens
bool isOpen(size_t place);
Record* trainee(size_t place);  // null when nobody trains there
int placeOf(int servant);       // -1 when it does not train

// Hands out the experience of the time that has passed.
void collect();

// Sends a servant to a place, or nobody: 0.
void send(size_t place, int servant);
void upgrade(size_t place);  // for diamonds

// What trains whoever stands at a place at once. Two of the first four make one of the next.
constexpr int medicines[] = {30017, 30018, 30019, 30020, 30002};
bool treat(size_t place, int medicine);  // true when its level has risen

// The weakest medicines that can be made into stronger ones.
struct Brew {
  size_t from;  // its place among the medicines; the next one comes of it
  int needed, made;
};
std::optional<Brew> brewable();
void brew(const Brew& brew);

}  // namespace Dojo
