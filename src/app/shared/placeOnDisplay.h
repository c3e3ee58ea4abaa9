#pragma once

#include "engine/Node.h"

// Fits what the layouts build to displays of any width.

constexpr Size canvas = {1200, 640};  // what the layouts are made for

// Puts a layout's root where it belongs on the display: screens laid out on the 1200 wide canvas are centred
// as a whole, pieces stand with their origin in the middle. Nodes that keep to an edge go there.
void placeOnDisplay(Node& root);

// Moves a piece that a narrow display would cut off on one side until all of it shows; what reaches both
// sides is a background and stays. Or shrinks it about its middle, where others stand beside it.
void keepInside(Node& piece);
void shrinkInside(Node& piece);

// Lets the band of a dialogue box reach from side to side, with an end piece at each.
void spanDisplay(Node& dialogue);

// The smallest rectangle around all that a node shows, in the space of the node itself.
Rect boundsOf(const Node& node);
