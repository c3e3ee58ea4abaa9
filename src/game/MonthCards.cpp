/*
 * Sells the cards and hands out their daily diamonds. The days left of a card are a number in the
 * player info, and the calendar counts the day's claim. `passDays` has to run before the days left
 * are relied on, since nothing else here lowers them.
 */
#include "game/MonthCards.h"

#include <algorithm>
#include <string>

#include "game/Calendar.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Recharge.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

constexpr int month = 30;  // days

struct Today {
  // Starts with the present day, so no days have passed at first.
  int day = Calendar::number(Calendar::Renews::Day);
};

std::string daysOf(const MonthCards::Card& card) {
  return std::string(card.name) + "_days";
}

std::string claimOf(const MonthCards::Card& card) {
  return std::string("month card ") + card.name;
}

}  // namespace

int MonthCards::daysLeft(const Card& card) {
  return RoleData::get().player_info.whole(daysOf(card));
}

void MonthCards::buy(const Card& card) {
  // Days add up: a card bought with 5 days left then has 35.
  RoleData::get().player_info.add(daysOf(card), month);
  Recharge::add(card.recharged, 0);
}

bool MonthCards::claimed(const Card& card) {
  return Calendar::done(claimOf(card)) > 0;
}

void MonthCards::claim(const Card& card) {
  if (daysLeft(card) == 0 || claimed(card)) return;
  // Counted before the diamonds are given, so a second call on the same day ends above.
  Calendar::count(claimOf(card));
  giveRewards({{Items::diamond, card.daily}});
}

void MonthCards::passDays() {
  int& day = Game::state<Today>().day;
  const int today = Calendar::number(Calendar::Renews::Day), passed = today - day;
  if (passed <= 0) return;  // a day counts once, even when the clock is set back
  day = today;
  for (const Card& card : cards) {
    // Stops at 0: after 3 days away, a card with 2 left has run out.
    if (const int left = daysLeft(card))
      RoleData::get().player_info.set(daysOf(card), std::max(0, left - passed));
  }
}
