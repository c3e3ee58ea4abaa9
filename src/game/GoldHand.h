#pragma once

#include <vector>

// Turns diamonds into gold, some times a day.
namespace GoldHand {

constexpr int cost = 20;     // diamonds a use
constexpr int gold = 20000;  // what one brings, times its luck

int used();  // today
int usesADay();
int usesLeft();

// What each use was multiplied by; fewer when the day has no more, none when it has none or the player cannot
// pay.
std::vector<int> use(int times);
const std::vector<int>& results();  // of all uses, the latest first

}  // namespace GoldHand
