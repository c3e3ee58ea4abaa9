#include "game/Recharge.h"

#include "game/Calendar.h"
#include "game/Deeds.h"
#include "game/Vip.h"
#include "game/taken.h"

namespace {

constexpr const char* claimed = "first recharge gift";

}  // namespace

bool Recharge::soldOut(const Record& offer) {
  return offer.has("once") && taken("st_offer", offer.whole("id"));
}

// Without a shop of the platform nothing is paid: the sample player is given the diamonds.
void Recharge::buy(const Record& offer) {
  if (soldOut(offer)) return;
  take("st_offer", offer.whole("id"));
  recharge(offer.whole("diamonds"), offer.whole("bonus"));
}

Recharge::Gift Recharge::giftState() {
  return Calendar::done(claimed)   ? Gift::Claimed
         : Deeds::ever("recharge") ? Gift::Waits
                                   : Gift::RechargeFirst;
}

void Recharge::claimGift() {
  if (giftState() != Gift::Waits) return;
  Calendar::count(claimed, 1, Calendar::Renews::Never);
  giveRewards({gift.begin(), gift.end()});
}
