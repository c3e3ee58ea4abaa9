#pragma once

#include <functional>
#include <string>

#include "engine/nodes/ScrollView.h"

// Fills a scroll area with `count` rows of a layout, in place of the sample rows that its own layout built.
// The samples show the pattern: where the first row stands and how many stand side by side. `step` is the
// distance from line to line (from row to row in a horizontal list); 0 takes the size of a row. The inner
// area grows to hold them all. A paged view gets as many pages as the rows need.
//
// Filled anew, a list stays where the player has scrolled to; when another tab is chosen, let it begin at its
// top with `scrollTo(0)`.
void growList(ScrollView& view, const std::string& layout, size_t count, float step,
              const std::function<void(Node& row, size_t index)>& fillRow);

// What a list without rows says in their place.
void sayEmpty(ScrollView& view, const std::string& text);
