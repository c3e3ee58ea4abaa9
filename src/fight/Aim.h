#pragma once

#include <vector>

#include "fight/Fighter.h"
#include "fight/Random.h"

// The standing fighters that a skill of `user` is aimed at, possibly none.
std::vector<Fighter*> aim(std::vector<Fighter>& fighters, Fighter& user, Skill::Target target,
                          Random& random);
