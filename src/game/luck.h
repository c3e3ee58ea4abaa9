#pragma once

#include "fight/Random.h"

// The chance in everything that the game decides. `luck() = Random(1)` makes it repeatable.
Random& luck();
