/*
 * Plays the seven-day event by visiting on chosen dates and asking for the state of its rewards.
 * The event's day advances with the days on which the player comes, not with the calendar. What is
 * recharged counts for the event day it falls on, and rewards left unclaimed at the end come by
 * mail. The last test checks the weekly promotion, which likewise hangs on recharging and pays by
 * mail.
 */
#include "game/SevenDays.h"

#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Mails.h"
#include "game/Promotion.h"
#include "game/Recharge.h"
#include "game/Servants.h"
#include "tests/game/Rules.h"

namespace {

using SevenDays::State;

// The sample player comes for the first time on 3 March.
class Event : public Rules {
 protected:
  // Lets the game live twice on the date, so a second look on the same day must not count as
  // another day. Days below 10 get their zero here: 4 becomes 2026-03-04.
  static void come(int day) {
    const std::string date = (day < 10 ? "2026-03-0" : "2026-03-") + std::to_string(day);
    for (const char* time : {" 12:00", " 12:01"}) setClock(date + time);
  }
  static State recharging(int day) { return SevenDays::state(SevenDays::Recharging, day); }
};

}  // namespace

TEST_F(Event, EachDayKeepsItsOwnRewardsAndOffer) {
  ASSERT_EQ(SevenDays::today(), 1);
  for (int day : {4, 5}) come(day);
  // This is the third visit, after 3 and 4 March, so the recharge belongs to day 3.
  Recharge::add(420, 0);
  EXPECT_EQ(recharging(2), State::Over);
  EXPECT_EQ(recharging(3), State::Open);
  EXPECT_EQ(recharging(7), State::NotYet);
  EXPECT_EQ(SevenDays::state(SevenDays::Offer, 2), State::Over);
  const int diamonds = player().amount(Items::diamond);
  // The second claim must not be charged again.
  for (int i = 0; i < 2; ++i) SevenDays::claim(SevenDays::Offer, 3);
  EXPECT_EQ(player().amount(Items::diamond), diamonds - 25);  // worth 50000 gold

  come(9);  // days without the player do not count
  EXPECT_EQ(SevenDays::today(), 4);
  EXPECT_EQ(recharging(3), State::Open);  // earned is earned
  EXPECT_EQ(recharging(4), State::NotYet);
}

TEST_F(Event, WhatWasEarnedButNotClaimedComesByMailOnce) {
  Recharge::add(180, 0);
  // Six further visits, 4 to 9 March, make the 9th the seventh day.
  for (int day = 4; day <= 9; ++day) come(day);
  ASSERT_EQ(SevenDays::today(), 7);
  const int fragments = player().amount(26029);
  SevenDays::claim(SevenDays::AllDays);
  EXPECT_EQ(player().amount(26029), fragments + 100);
  // The first date past the event brings the mail, the second shows that it does not come again.
  come(10);
  come(11);
  int mails = 0;
  for (const Record& mail : Mails::all()) {
    if (mail.text("theme") != "七日庆典") continue;
    ++mails;
    EXPECT_TRUE(Mails::rewardWaits(mail));
    for (const Reward& reward : rewardsOf(mail)) EXPECT_NE(reward.item, 26029);
  }
  EXPECT_EQ(mails, 1);
  EXPECT_EQ(SevenDays::state(SevenDays::Coming, 7), State::Taken);
  EXPECT_EQ(recharging(1), State::Taken);
}

TEST_F(Rules, ThePromotedServantIsSentOnceAWeekWithAllItsStars) {
  const size_t mails = Mails::all().size();
  // One short of the goal; the 1 below completes it, and the full sum after that must not bring a
  // second mail in the same week.
  Recharge::add(Promotion::charge - 1, 0);
  Game::live();
  EXPECT_EQ(Mails::all().size(), mails);
  for (int diamonds : {1, Promotion::charge}) {
    Recharge::add(diamonds, 0);
    Game::live();
  }
  ASSERT_EQ(Mails::all().size(), mails + 1);
  const int servant = Promotion::servant(), fragment = Servants::fragmentOf(servant);
  // With neither fragments nor the servant left, the mail alone has to suffice for the summoning
  // and the stars.
  player().gain(fragment, -player().amount(fragment));
  player().servants.remove(servant);
  player().player_info.set("gold", 1e9);
  Mails::claim(Mails::all().front().whole("id"));
  ASSERT_TRUE(Servants::summon(servant));
  Record& summoned = *Servants::find(servant);
  while (summoned.whole("stars") < Promotion::stars) ASSERT_TRUE(Servants::addStar(summoned));

  setClock("2026-03-09 12:00");
  EXPECT_FALSE(Promotion::kept());
}
