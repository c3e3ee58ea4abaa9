#pragma once

#include "engine/Node.h"

// What is chosen on the page of the gifts that the church teaches.
struct ChosenGift {
  int career = 1;
  int gift = 0;  // none yet
};

// Fills the page of the church hall; its gifts open and rise at a tap.
void showGifts(Node& page, ChosenGift& chosen);
