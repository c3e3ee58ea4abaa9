#pragma once

#include <vector>

#include "game/Rewards.h"

// The guild's picnic: every member eats once a day, and twice as much at a feast.
namespace GuildMeal {

constexpr int feastPrice = 30;  // diamonds

const std::vector<Reward>& dishes();
bool eaten();
void eat(bool feast = false);

}  // namespace GuildMeal
