#pragma once

#include <vector>

#include "art/Canvas.h"

// Lays the boxes out in rows, the highest first, two pixels apart so that none bleeds into its neighbour.
// Answers the sheet that holds them.
Box pack(std::vector<Box>& boxes, double width);
