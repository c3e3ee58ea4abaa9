#pragma once

#include "engine/Node.h"

// The gifts that the church teaches a class of servants.

// Fills the page of the church hall; its gifts open and rise at a tap. `career` is the class that is chosen
// there.
void showGifts(Node& page, int& career);
