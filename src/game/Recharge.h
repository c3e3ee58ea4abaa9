#pragma once

#include <array>

#include "game/Rewards.h"

// The offers of the table "st_offer", and the gift for whoever takes the first one.
namespace Recharge {

bool soldOut(const Record& offer);
void buy(const Record& offer);

// Adds diamonds that the player has recharged, and what comes on top; enough of them raise the VIP level.
void add(int diamonds, int bonus);
int onDay(int weekday, int week);  // 1 Monday to 7 Sunday, of the running week or the one before
int onVisit(int visit);            // on the first day on which the player came, the second and so on

constexpr std::array<Reward, 4> gift = {{{26022, 60}, {26007, 60}, {30005, 10}, {1, 200000}}};
enum class Gift { RechargeFirst, Waits, Claimed };
Gift giftState();
void claimGift();

}  // namespace Recharge
