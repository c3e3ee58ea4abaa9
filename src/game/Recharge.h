#pragma once

#include <vector>

#include "game/Rewards.h"

// The offers of the table "st_offer", and the gift for whoever takes the first one.
namespace Recharge {

bool soldOut(const Record& offer);
void buy(const Record& offer);

extern const std::vector<Reward> gift;
enum class Gift { RechargeFirst, Waits, Claimed };
Gift giftState();
void claimGift();

}  // namespace Recharge
