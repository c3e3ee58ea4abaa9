/*
 * Books recharged diamonds in the player's sums, in Deeds and in counters by weekday and by visit,
 * then raises the VIP level to match. The state of the first gift follows from two of these
 * counts: whether anything was ever recharged and whether the gift was claimed.
 */
#include "game/Recharge.h"

#include <string>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Vip.h"
#include "game/taken.h"

namespace {

constexpr const char* claimed = "first recharge gift";

std::string dayCount(int weekday) {
  return "recharge on day " + std::to_string(weekday);
}

std::string visitCount(int visit) {
  return "recharge on visit " + std::to_string(visit);
}

}  // namespace

bool Recharge::soldOut(const Record& offer) {
  // Only an offer marked "once" can be sold out, although buy notes the others as taken too.
  return offer.has("once") && taken("st_offer", offer.whole("id"));
}

// Without a shop of the platform nothing is paid: the sample player is given the diamonds.
void Recharge::buy(const Record& offer) {
  if (soldOut(offer)) return;
  take("st_offer", offer.whole("id"));
  add(offer.whole("diamonds"), offer.whole("bonus"));
}

void Recharge::add(int diamonds, int bonus) {
  Record& player = RoleData::get().player_info;
  // The bonus is left out of these sums and of the counters; it only reaches the diamonds below.
  for (const char* sum : {"charge", "vip_exp"}) player.add(sum, diamonds);
  Deeds::did("recharge", diamonds);
  Calendar::count(dayCount(ServerTime::getDate().weekday), diamonds, Calendar::Renews::Week);
  Calendar::count(visitCount(Deeds::ever("login")), diamonds, Calendar::Renews::Never);
  const int before = vipLevel();
  for (const auto& [level, row] : ConfigData::table("st_vip")) {
    // One recharge may pass several rows. A level that the player has already is not lowered.
    if (level > vipLevel() && row.number("charge") <= player.number("vip_exp"))
      RoleData::get().vip_info.set("vip_level", level);
  }
  RoleData::get().change("diamond", diamonds + bonus);
  // However many levels were gained, there is one notice, with the last of them.
  if (vipLevel() > before) Notices::tell({Notice::Kind::Vip, "", vipLevel(), {}});
}

int Recharge::onDay(int weekday, int week) {
  return Calendar::doneIn(dayCount(weekday), week);
}

int Recharge::onVisit(int visit) {
  return Calendar::done(visitCount(visit));
}

Recharge::Gift Recharge::giftState() {
  // Asked first, because the recharge count stays above zero after the claim.
  return Calendar::done(claimed)   ? Gift::Claimed
         : Deeds::ever("recharge") ? Gift::Waits
                                   : Gift::RechargeFirst;
}

void Recharge::claimGift() {
  if (giftState() != Gift::Waits) return;
  Calendar::count(claimed, 1, Calendar::Renews::Never);
  giveRewards({gift.begin(), gift.end()});
}
