#pragma once

#include "game/Summons.h"

// Summons, and shows who and what has come.
void summon(Summons::Kind kind);
