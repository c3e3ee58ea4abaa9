#pragma once

#include <string>

// What the player shows of themselves to everybody.
namespace Profile {

// Takes the diamonds and answers whether the player has the name now; says why not otherwise.
bool rename(const std::string& name, int diamonds);
void setPortrait(int master);

}  // namespace Profile
