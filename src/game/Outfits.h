#pragma once

#include <vector>

#include "game/Record.h"
#include "game/Rewards.h"

// What servants can wear, rows of the table "st_outfit". The first one is everybody's own.
namespace Outfits {

std::vector<const Record*> of(int servant);
bool owns(const Record& servant, const Record& outfit);
bool wears(const Record& servant, const Record& outfit);

Reward price();
// Puts an own one on, and has another one made first.
void choose(Record& servant, const Record& outfit);

}  // namespace Outfits
