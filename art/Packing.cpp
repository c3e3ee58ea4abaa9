/*
 * Fills rows from left to right, writing x and y into the caller's boxes; the sheet grows wider
 * than asked if a box needs it.
 */
#include "art/Packing.h"

#include <algorithm>
#include <cmath>

Box pack(std::vector<Box>& boxes, double width) {
  std::vector<Box*> order;
  // Sorting pointers leaves the caller's order alone.
  for (Box& box : boxes) order.push_back(&box);
  std::stable_sort(order.begin(), order.end(),
                   [](const Box* a, const Box* b) { return a->height > b->height; });
  for (const Box& box : boxes) width = std::max(width, std::ceil(box.width));
  double x = 0, y = 0, row = 0;
  for (Box* box : order) {
    if (x + std::ceil(box->width) > width) x = 0, y += row + 2, row = 0;
    row = std::max(row, std::ceil(box->height));
    box->x = x, box->y = y;
    x += std::ceil(box->width) + 2;
  }
  return {0, 0, width, y + row};
}
