#pragma once

#include <istream>
#include <ostream>

#include "tools/Tester.h"

// The commands of a script, one a line.
extern const char scriptCommands[];

// Lets the tester follow a script. Throws std::runtime_error with the line's number at the first command that
// cannot be followed, at an expectation that fails and when the client reports an error.
void play(std::istream& script, Tester& tester, std::ostream& out);
