#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// Whom the player is bound to: in school as somebody's teacher or student, and as a partner. Players are
// known by their IDs.
namespace Relations {

enum Kind { School, Partner };

const std::string& with(Kind kind);  // empty without one
void begin(Kind kind, const std::string& player);
void end(Kind kind);

// Whether the player teaches or would like to; others ask then to be the student. Who does not looks for a
// teacher.
bool teaches();
void offerToTeach(bool teach);

// Asks somebody, who answers after a while, or says why not.
void apply(Kind kind, const std::string& player);
const std::vector<std::string>& applied(Kind kind);
const std::vector<std::string>& asking(Kind kind);  // those who ask the player
// Whom the player could ask.
std::vector<const Record*> candidates(Kind kind);

void sendGift(Kind kind);

// How often the other one has done something today, as the deeds of "game/Deeds" are called.
int did(Kind kind, const std::string& deed);

void live();  // the others ask and answer

}  // namespace Relations
