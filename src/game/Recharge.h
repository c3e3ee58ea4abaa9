#pragma once

#include <array>

#include "game/Rewards.h"

// The offers of the table "st_offer", and the gift for whoever takes the first one.
namespace Recharge {

bool soldOut(const Record& offer);
void buy(const Record& offer);

constexpr std::array<Reward, 4> gift = {{{26022, 60}, {26007, 60}, {30005, 10}, {1, 200000}}};
enum class Gift { RechargeFirst, Waits, Claimed };
Gift giftState();
void claimGift();

}  // namespace Recharge
