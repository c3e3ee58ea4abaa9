#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// Whom the player teaches and who is the partner, in this session. Players are known by their IDs.
namespace Relations {

enum Kind { Student, Partner };

const std::string& with(Kind kind);  // empty without one
void begin(Kind kind, const std::string& player_id);
void end(Kind kind);

// Asks somebody to be the partner, or says why not.
void apply(const Record& player);
const std::vector<std::string>& applied();

}  // namespace Relations
