/*
 * Finds room for rectangles on a grid with one bit per cell, and remembers for each size the row
 * where its next search starts.
 */
#include "engine/Cells.h"

#include <algorithm>

std::optional<Cells::Place> Cells::take(int width, int height) {
  const int columns = cells(width), rows = cells(height), all = static_cast<int>(taken_.size());
  int& y = firstRow_[{columns, rows}];
  for (; y + rows <= all; ++y) {
    // Leaves only bits of existing columns: with 1024 pixels, 128 of 256.
    Row free = ~Row() >> (largestSide / size - all);
    for (int row = y; row < y + rows; ++row) free &= ~taken_[row];
    // Only the first of so many free columns side by side stay set.
    for (int wide = 1; wide < columns;) {
      int more = std::min(wide, columns - wide);
      // Bit x now vouches for `wide` columns from x on. For 5 columns it grows 1, 2, 4, 5.
      free &= free >> more;
      wide += more;
    }
    if (free.none()) continue;
    int x = 0;
    while (!free[x]) ++x;
    Place place = {x * size, y * size};
    mark(place, width, height, true);
    return place;
  }
  return std::nullopt;
}

void Cells::giveBack(Place place, int width, int height) {
  mark(place, width, height, false);
  // The freed cells may lie above the remembered rows.
  firstRow_.clear();
}

void Cells::mark(Place place, int width, int height, bool taken) {
  const int left = place.x / size, top = place.y / size;
  for (int y = top; y < top + cells(height); ++y) {
    for (int x = left; x < left + cells(width); ++x) taken_[y][x] = taken;
  }
}
