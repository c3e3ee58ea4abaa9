#pragma once

#include <string_view>

#include "engine/Node.h"

// Plays an effect's layout once at a place of the parent; it goes when it has ended.
void playEffect(std::string_view layout, Node& parent, Vec2 place);
