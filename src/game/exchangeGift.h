#pragma once

#include <string>

// Exchanges a gift code for its rewards, once a player; otherwise says what is wrong with it and answers
// false.
bool exchangeGift(const std::string& code);
