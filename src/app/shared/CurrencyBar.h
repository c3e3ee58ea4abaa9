#pragma once

#include <string>
#include <string_view>

#include "engine/Layout.h"

// Shows the player's gold, diamonds and stamina wherever a screen holds the currency bar.
void showCurrencies(const Layout& map);

// The window to which a plus button of the bar leads; empty for any other button.
std::string currencySource(std::string_view button);

// 12345678 as "1234万".
std::string shortNumber(double number);
