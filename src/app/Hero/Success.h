#pragma once

#include "game/Record.h"

// The popups that tell what a servant has won by an advance or a breakthrough, and by another star.
void showAdvance(const Record& before, const Record& after);
void showNewStar(const Record& before, const Record& after);
