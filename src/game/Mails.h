#pragma once

#include <vector>

#include "game/Record.h"
#include "game/Rewards.h"

// The player's mails: rows of the table "mails" and what has become of them in this session.
namespace Mails {

bool isNew(const Record& mail);        // neither read nor claimed
bool rewardWaits(const Record& mail);  // holds something to claim

void read(const Record& mail);
// Marks the rewards as claimed and answers them, to be given.
std::vector<Reward> claim(const Record& mail);

}  // namespace Mails
