#pragma once

#include <string>

#include "engine/Node.h"

constexpr int overFighters = 1000;  // drawing order

// What floats up over a fighter and is gone a moment later. `pace` is the speed of the battle.
enum class Hit { Normal, Critical, Heal };
void showHitNumber(Node& field, Vec2 place, int amount, Hit kind, float pace);
void showHitWord(Node& field, Vec2 place, const std::string& word, Colour ink, float pace);
