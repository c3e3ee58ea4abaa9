#pragma once

#include <string>

// How often the player has taken what a row of that table hands out, in this session.
int& taken(const std::string& table, int row);
