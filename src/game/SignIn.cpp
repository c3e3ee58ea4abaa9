/*
 * Runs the three sign-in pages on two counters each: one of all signatures in the series, one of
 * today's. done() turns them into a position in the series, from which ready() and the row of the
 * next reward follow. sign() moves both counters on before it gives the reward.
 */
#include "game/SignIn.h"

#include <algorithm>
#include <string>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/ServerTime.h"
#include "game/Vip.h"

namespace {

using Calendar::Renews;

struct Series {
  const char* name;
  int firstRow, days;  // 0: those of the month
  // The order is that of SignIn::Page, whose value is the index here.
  Renews renews;
} const all[] = {{"month", 1, 0, Renews::Month},
                 {"recharge", 101, 14, Renews::Never},
                 {"newcomer", 201, 7, Renews::Never}};

const Series& series(SignIn::Page page) {
  return all[static_cast<int>(page)];
}

std::string total(SignIn::Page page) {
  return std::string("signed ") + series(page).name;
}

std::string today(SignIn::Page page) {
  return total(page) + " today";
}

}  // namespace

int SignIn::days(Page page) {
  return series(page).days ? series(page).days : ServerTime::daysOfMonth();
}

int SignIn::done(Page page) {
  const int times = Calendar::done(total(page));
  // Keeps the count within the page, should there be more signatures than rewards.
  if (page != Page::Recharge) return std::min(times, days(page));
  const int now = Calendar::done(today(page));  // the last day's reward shows as taken until midnight
  // The 14th signature gives (14 - 1) % 14 + 1 = 14, a full page. The next day the same total
  // gives 14 % 14 + 0 = 0, and the page begins anew.
  return (times - now) % days(page) + now;
}

bool SignIn::ready(Page page) {
  return !Calendar::done(today(page)) && done(page) < days(page);
}

const Record& SignIn::reward(Page page, int day) {
  return ConfigData::get("st_sign_in", series(page).firstRow + day);
}

void SignIn::sign(Page page) {
  if (!ready(page)) return;
  if (page == Page::Recharge && !Deeds::today("recharge"))
    return Notices::say(Language::text("activity", "chargeFirst"));
  // Chosen before the counters move, since afterwards done() points to the following day.
  const Record& day = reward(page, done(page));
  // A row without "vip" is not doubled for anyone.
  const bool doubled = day.has("vip") && vipLevel() >= day.whole("vip");
  Calendar::count(total(page), 1, series(page).renews);
  Calendar::count(today(page));
  giveRewards({{day.whole("item"), day.whole("amount") * (doubled ? 2 : 1)}});
}
