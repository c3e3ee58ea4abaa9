#pragma once

#include "game/Records.h"
#include "game/Rewards.h"

// The player's mails, the newest first. A record holds "theme", "from", "date", "text" and the rewards, and
// "read" and "claimed" once that has been done.
namespace Mails {

const Records& all();
// Any feature can send one. `from` is who signs it.
void send(const std::string& theme, const std::string& from, const std::string& text,
          const std::vector<Reward>& rewards = {});

bool isNew(const Record& mail);        // neither read nor claimed
bool rewardWaits(const Record& mail);  // holds something to claim

void read(int id);
void claim(int id);
void claimAll();

}  // namespace Mails
