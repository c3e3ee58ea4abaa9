#pragma once

#include "engine/Node.h"

// The gifts that the church teaches a class of servants.

int giftBonus(int career);  // what they add to the class's servants, in percent

// Fills the page of the church hall; its gifts open and rise at a tap.
void showGifts(Node& page, int career = 1);
