#pragma once

#include "engine/Node.h"
#include "game/Tasks.h"

// Lets a row show which one applies of "unreached", "claim" and "claimed", and the player claim.
void showClaim(Node& row, const Record& task);
