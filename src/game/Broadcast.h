#pragma once

#include <vector>

#include "game/Rewards.h"

// Everybody on the server hears who has been lucky in a summons or a fight.
namespace Broadcast {

void tell(const std::vector<Reward>& won);  // by the player; the usual things are passed over
void live();                                // the others are lucky too

}  // namespace Broadcast
