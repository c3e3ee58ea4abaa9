#pragma once

#include "engine/nodes/Label.h"

// Gives a panel's text the height it takes, where its box is too low: pictures behind it grow with it and
// what stands above and below moves apart, so that the panel stays centred. A text higher than `most`
// scrolls.
// False when the text fits as it is.
bool makeRoom(Label& text, float most = 320);

// Moves apart what stands above and below that height in a panel; pictures behind it grow.
void makeRoom(Node& panel, float middle, float extra);

void centreText(Label& text);  // in its box

// Shrinks a line that is wider than its place.
void fitWidth(Label& line, float width);

// Shows as much of a line as there is room for.
void cutWidth(Label& line, float width);
