#pragma once

#include "game/Record.h"

// The church lets two servants exchange what their runes or their treasures have grown to.
namespace Exchange {

enum class Of { Runes, Treasures };

// Says why, when one of them could not bear what the other has.
bool exchange(Record& one, Record& other, Of what);

}  // namespace Exchange
