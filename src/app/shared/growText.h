#pragma once

#include "engine/nodes/Label.h"
#include "engine/nodes/ScrollView.h"

// Gives the text of a scroll area, its only child, the height that it takes, and the inner area the room for
// it.
void growText(ScrollView& view, Label& text);
