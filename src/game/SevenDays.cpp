/*
 * Decides for each reward of the event whether the player can have it, and gives it out once.
 * state() derives the answer from the days counted so far, what was recharged and the marks that
 * take() leaves. claim() acts on it for a single reward; close() asks it again for all days when
 * they are over and puts what is still open into one mail. Since both leave the same marks, a
 * claimed reward is not mailed as well.
 */
#include "game/SevenDays.h"

#include <algorithm>
#include <string>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Goals.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Notices.h"
#include "game/Recharge.h"
#include "game/Rewards.h"
#include "game/Stores.h"
#include "game/taken.h"

namespace {

constexpr const char *table = "st_seven_day", *closed = "seven days closed";
constexpr const char* levels = "SevenDayUIall/SevenDayUIView_masterWay";  // whose goals belong to the event

}  // namespace

const Record& SevenDays::row(Kind kind, int day) {
  // Recharging on day 3 is row 13; AllDays keeps the default day 0 and is row 30.
  return ConfigData::get(table, kind + day);
}

int SevenDays::today() {
  // Counts as the first day even before a login has been noted.
  return std::max(1, Deeds::ever("login"));
}

int SevenDays::recharged(int day) {
  return Recharge::onVisit(day);
}

int SevenDays::price(const Record& offer) {
  const Reward reward = rewardOf(offer.text("reward1"));
  const int diamond = std::max(1, Stores::worth(Items::diamond));
  // Ten pieces worth 500 gold each, with a diamond worth 100, make 5000 / 100 / 2 = 25 diamonds.
  // The two lower bounds prevent a division by zero and an offer for nothing.
  return std::max(1, Stores::worth(reward.item) * reward.amount / diamond / 2);
}

SevenDays::State SevenDays::state(Kind kind, int day) {
  const Record& offered = row(kind, day);
  if (taken(table, offered.whole("id"))) return State::Taken;
  // Comes after the row has been looked up, which needs the day 0; from here on the reward behaves
  // as one of the last day.
  if (kind == AllDays) day = days;
  if (today() < day) return State::NotYet;
  switch (kind) {
    case Recharging:
      if (recharged(day) >= offered.whole("charge")) return State::Open;
      // On the day itself the player can still recharge enough. Later the chance is gone, but a
      // day that did reach its sum stays open.
      return today() == day ? State::NotYet : State::Over;
    case Offer: return today() == day ? State::Open : State::Over;
    default: return State::Open;
  }
}

void SevenDays::claim(Kind kind, int day) {
  const State now = state(kind, day);
  // A missing recharge is no matter of coming on a later day, so that case leaves silently further
  // down.
  if (now == State::NotYet && kind != Recharging)
    return Notices::say(
        Language::text("activity", "loginFirst", {std::to_string(kind == AllDays ? days : day)}));
  const Record& offered = row(kind, day);
  // Paying stands last, so diamonds are taken for nothing but an open offer.
  if (now != State::Open || (kind == Offer && !pay({{Items::diamond, price(offered)}}))) return;
  take(table, offered.whole("id"));
  giveRewards(rewardsOf(offered));
}

void SevenDays::close() {
  if (today() <= days || Calendar::done(closed)) return;
  // Noted before anything is gathered, so that this runs once even when nothing was earned.
  Calendar::count(closed, 1, Calendar::Renews::Never);
  std::vector<Reward> earned;
  auto add = [&earned](const std::string& rows, const Record& offered) {
    take(rows, offered.whole("id"));
    const std::vector<Reward> rewards = rewardsOf(offered);
    earned.insert(earned.end(), rewards.begin(), rewards.end());
  };
  // Offers are left out: they would have to be paid for, and their days have passed.
  for (Kind kind : {Coming, Recharging}) {
    for (int day = 1; day <= days; ++day) {
      if (state(kind, day) == State::Open) add(table, row(kind, day));
    }
  }
  if (state(AllDays) == State::Open) add(table, row(AllDays));
  for (const Record* goal : Goals::ofPage(levels)) {
    if (Goals::ready(*goal)) add("st_goal", *goal);
  }
  if (earned.empty()) return;
  Mails::send(Language::text("activity", "sevenDays"), Language::text("main", "system"),
              Language::text("activity", "sevenDaysOver"), earned);
}
