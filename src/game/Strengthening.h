#pragma once

#include <optional>

#include "game/Rewards.h"
#include "game/Servants.h"

// The church strengthens the classes of servants. What a strengthening brings is proposed first and waits
// until the player keeps it or gives it back.
namespace Strengthening {

using Servants::Attributes;

constexpr int mostLevels = 100;
constexpr Attributes most = {4800, 960, 960, 640, 640};

Attributes kept(int career);
std::optional<Attributes> proposed(int career);
int level(int career);  // how far its attributes are on average
// The level that all classes have reached. Each one adds a thousandth to the damage that all servants deal
// and takes one off what they suffer.
int unionLevel();

std::vector<Reward> priceOf(int times);
int affordable();  // how often the player can pay for it, at least once

// Takes the price of as many rounds as are needed until nothing can grow, `times` at most.
void strengthen(int career, int times);
void settle(int career, bool keep);

}  // namespace Strengthening
