#pragma once

// The offer of the week that the city announces: whoever recharges enough is sent a servant.
namespace Promotion {

constexpr int charge = 6480;  // diamonds within the week
constexpr int stars = 5;      // that the servant's fragments are enough for

int servant();
bool announce();  // once, unless it is kept already
bool kept();      // in this week
void keep();      // when the player has recharged

}  // namespace Promotion
