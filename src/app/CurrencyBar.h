#pragma once

#include "engine/Layout.h"

// Shows the player's gold, diamonds and stamina wherever a screen holds the currency bar.
void showCurrencies(const Layout& map);

// 12345678 as "1234万".
std::string shortNumber(double number);
