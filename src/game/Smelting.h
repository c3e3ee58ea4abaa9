#pragma once

#include <cstddef>
#include <vector>

// The church smelts six things into one: a row of the table "st_smelt".
namespace Smelting {

constexpr size_t slots = 6;

std::vector<int> materialsFor(int target);  // the player's equipment that is good enough
int most(int target);                       // pieces that it is enough for, at least one

// Makes so many pieces at once; each slot takes as many of its item.
bool smelt(int target, int pieces, const std::vector<int>& used);

}  // namespace Smelting
