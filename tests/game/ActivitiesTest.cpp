/*
 * Checks when rewards can be claimed, how often, and what they are worth, by moving the clock over
 * the edges of days, weeks and months. The tests change the player's state through the game's own
 * calls, then read it back. Order matters: what belongs to a period must be bought or claimed
 * before the clock passes its end, as the passing itself sends mails and renews counts.
 */
#include "game/Activities.h"

#include <algorithm>
#include <functional>

#include "game/ConfigData.h"
#include "game/Goals.h"
#include "game/GoldHand.h"
#include "game/Items.h"
#include "game/Mails.h"
#include "game/MonthCards.h"
#include "game/Recharge.h"
#include "game/SignIn.h"
#include "game/Stores.h"
#include "game/Tasks.h"
#include "game/Tollgates.h"
#include "tests/game/Rules.h"

namespace {

// A plain sum without weights, good only for comparing before and after: a claim that gives gold,
// diamonds, power or items raises it, and one that gives nothing leaves it alone.
double worth() {
  const Record& player = RoleData::get().player_info;
  double sum = player.number("gold") + player.number("diamond") + player.number("power");
  for (const Record& item : RoleData::get().items) sum += item.number("amount");
  return sum;
}

struct Giver {
  const char* name;
  std::function<void()> claim;
  int free, paid;  // how often it gives in a week, to who never recharges and who does so every day
  int times = 0;
};

std::function<void()> activity(int id) {
  return [id] { Activities::claim(ConfigData::get("st_activity", id)); };
}

std::function<void()> goal(int id) {
  return [id] { Goals::claim(ConfigData::get("st_goal", id)); };
}

std::function<void()> signFor(SignIn::Page page) {
  return [page] { SignIn::sign(page); };
}

// Built anew for each run, as the counts in times must start at zero. The two numbers differ where
// a reward hangs on paying: meals come twice a day to both players, 14 in a week, and the fund
// comes to neither.
std::vector<Giver> givers() {
  return {{"month", signFor(SignIn::Page::Month), 7, 7},
          {"recharge days", signFor(SignIn::Page::Recharge), 0, 7},
          {"newcomer", signFor(SignIn::Page::Newcomer), 7, 7},
          {"recharge bonus", activity(1), 0, 7},
          {"meals", activity(3), 14, 14},
          {"share", activity(5), 1, 1},
          {"VIP gift", activity(8), 1, 1},
          {"both month cards", activity(9), 0, 7},
          {"SVIP card", [] { MonthCards::claim(MonthCards::cards[0]); }, 7, 7},
          {"VIP card", [] { MonthCards::claim(MonthCards::cards[1]); }, 0, 7},
          {"recharged in the week", goal(402), 0, 1},
          {"recharged in a day", goal(1301), 0, 7},
          {"recharged on Monday", goal(1801), 0, 1},
          {"recharged on Sunday", goal(1807), 0, 1},
          {"grade", goal(1402), 1, 1},
          {"fund without buying it", goal(201), 0, 0},
          {"first recharge", Recharge::claimGift, 0, 1}};
}

const Record* offerOf(int diamonds) {
  for (const auto& [id, offer] : ConfigData::table("st_offer")) {
    if (offer.whole("diamonds") == diamonds) return &offer;
  }
  return nullptr;
}

}  // namespace

TEST_F(Rules, AWeekGivesEveryRewardAsOftenAsItSays) {
  for (const bool pays : {false, true}) {
    Game::begin();
    std::vector<Giver> all = givers();
    for (int day = 9; day <= 15; ++day) {  // Monday to Sunday
      for (const char* hour : {"00:00", "12:00", "19:59"}) {
        setClock("2026-03-" + std::string(day < 10 ? "0" : "") + std::to_string(day) + " " + hour);
        if (pays) Recharge::buy(*offerOf(300));
        if (pays && MonthCards::daysLeft(MonthCards::cards[1]) == 0) MonthCards::buy(MonthCards::cards[1]);
        Activities::share();
        for (Giver& giver : all) {
          // The second claim at the same hour must bring nothing. In a week each giver is tried 3
          // * 2 * 7 = 42 times, and one that gives daily must still count 7.
          for (int i = 0; i < 2; ++i) {
            const double before = worth();
            giver.claim();
            giver.times += worth() > before;
          }
        }
      }
    }
    for (const Giver& giver : all) EXPECT_EQ(giver.times, pays ? giver.paid : giver.free) << giver.name;
  }
}

TEST_F(Rules, WhatIsUsedUpLeavesTheListAndEventsBeginAnew) {
  auto listed = [](int id) {
    const std::vector<const Record*> all = Activities::ofTab("event");
    return std::find(all.begin(), all.end(), &ConfigData::get("st_activity", id)) != all.end();
  };
  constexpr int newcomers = 15, advances = 16, exchanges = 19;
  for (int day = 1; day <= 7; ++day) {
    // Asked before the day's signing, so six signings must leave the activity in the list, and
    // only the seventh takes it out.
    EXPECT_TRUE(listed(newcomers));
    setClock("2026-04-0" + std::to_string(day) + " 12:00");
    SignIn::sign(SignIn::Page::Newcomer);
  }
  EXPECT_FALSE(listed(newcomers));

  const Record& exchange = ConfigData::get("st_goal", 304);
  player().player_info.set("diamond", 1000);
  Goals::claim(exchange);
  EXPECT_EQ(Goals::left(exchange), 0);
  // The clock stands on Tuesday the 7th, so this week runs from Monday the 6th to Sunday the 12th.
  // The other event runs for the calendar month.
  EXPECT_EQ(Activities::datesOf(ConfigData::get("st_activity", exchanges)), "2026.04.06-2026.04.12");
  EXPECT_EQ(Activities::datesOf(ConfigData::get("st_activity", advances)), "2026.04.01-2026.04.30");
  setClock("2026-04-12 23:59");
  EXPECT_EQ(Goals::left(exchange), 0);
  setClock("2026-04-13 00:00");
  EXPECT_EQ(Goals::left(exchange), 1);
}

TEST_F(Rules, SpringFestivalIsCelebratedInWinterOnly) {
  constexpr int festival = 13;
  for (const auto& [date, celebrated] :
       {std::pair{"2026-01-31", true}, {"2026-02-28", true}, {"2026-03-01", false}}) {
    setClock(std::string(date) + " 12:00");
    const std::vector<const Record*> all = Activities::ofTab("event");
    // The count is compared with a bool, so an activity that is listed twice fails as well as one
    // that is missing.
    EXPECT_EQ(std::count(all.begin(), all.end(), &ConfigData::get("st_activity", festival)), celebrated)
        << date;
  }
}

TEST_F(Rules, WhatWasRechargedForButNotClaimedComesByMailOnce) {
  auto mailed = [] {
    std::vector<const Record*> found;
    for (const Record& mail : Mails::all()) {
      if (mail.text("theme") == "充值奖励") found.push_back(&mail);
    }
    return found;
  };
  const Record& week = ConfigData::get("st_goal", 402);
  setClock("2026-03-08 23:59");  // a Sunday
  Recharge::buy(*offerOf(300));
  // Taken in the last minute of the week, so the mail that comes at midnight must hold the other
  // rewards but not this one.
  Goals::claim(week);
  ASSERT_EQ(Goals::left(week), 0);
  setClock("2026-03-09 00:00");
  ASSERT_EQ(mailed().size(), 1u);
  EXPECT_TRUE(Mails::rewardWaits(*mailed()[0]));
  // For that Sunday, the day and the week, without what was claimed.
  EXPECT_EQ(rewardsOf(*mailed()[0])[0].amount, 3);
  for (const Reward& reward : rewardsOf(*mailed()[0])) EXPECT_NE(reward.item, 30007);
  // A day and a week that end without a new recharge must send nothing, and neither may crossing
  // the first midnight again after going back.
  setClock("2026-03-10 00:00");
  setClock("2026-03-16 00:00");
  for (const char* again : {"2026-03-08 23:59", "2026-03-09 00:00"}) setClock(again);
  EXPECT_EQ(mailed().size(), 1u);
}

TEST_F(Rules, AMonthCardEndsWithItsLastDay) {
  const MonthCards::Card& card = MonthCards::cards[0];
  // Today counts: from the 3rd to the 13th are 11 days, so one is left on the 13th and none from
  // the next midnight on.
  EXPECT_EQ(MonthCards::daysLeft(card), 11);
  setClock("2026-03-13 23:59");
  EXPECT_EQ(MonthCards::daysLeft(card), 1);
  setClock("2026-03-14 00:00");
  EXPECT_EQ(MonthCards::daysLeft(card), 0);
  const double before = worth();
  MonthCards::claim(card);
  EXPECT_EQ(worth(), before);
}

TEST_F(Rules, PromisedMailsComeOnce) {
  const size_t before = Mails::all().size();
  player().player_info.set("level", 51);
  for (const Record* task : Tasks::ofKind("epic")) Tasks::claim(*task);  // one is done
  // The level jumped over 45 and 50 at once, and both mails must come. The second minute must
  // bring no more.
  setClock("2026-03-03 12:01");
  setClock("2026-03-03 12:02");
  EXPECT_EQ(Mails::all().size(), before + 3);  // for the levels 45 and 50, and for the mission
  EXPECT_TRUE(Mails::rewardWaits(Mails::all().front()));
}

TEST_F(Rules, ADiscountIsWhatItSays) {
  for (const auto& [id, goal] : ConfigData::table("st_goal")) {
    if (!goal.has("discount")) continue;
    double full = 0;
    for (const Reward& reward : rewardsOf(goal)) {
      // Worth is counted in diamonds, 1000 gold for one. Rewards worth 200 with a discount of 5
      // must cost 200 * 5 / 10 = 100, give or take 1.
      const int one = reward.item == Items::gold ? 1 : Stores::worth(reward.item);
      EXPECT_GT(one, 0) << id;
      full += one * reward.amount / 1000.0;  // gold for a diamond
    }
    EXPECT_NEAR(rewardOf(goal.text("price")).amount, full * goal.whole("discount") / 10, 1) << id;
  }
}

TEST_F(Rules, TheGoldHandIsUsedAsOftenAsTheVipLevelSays) {
  player().player_info.set("diamond", 1e6);
  const int left = GoldHand::usesADay() - GoldHand::used(), gold = player().amount(Items::gold);
  // One more use is asked for than is left, and just those left must be given. A use may bring
  // more than the base amount, so the gold is only checked for the least.
  EXPECT_EQ(GoldHand::use(left + 1).size(), static_cast<size_t>(left));
  EXPECT_GE(player().amount(Items::gold), gold + left * GoldHand::gold);
  EXPECT_TRUE(GoldHand::use(1).empty());
  setClock("2026-03-04 00:00");
  EXPECT_EQ(GoldHand::use(1).size(), 1u);
}

TEST_F(Rules, StagesDropWhatTheFestivalTakes) {
  const int asked = rewardOf(ConfigData::get("st_goal", 601).text("price")).item;
  const std::vector<Reward> won = Tollgates::win(*Tollgates::ofChapter(0).front(), 3, 50);
  EXPECT_TRUE(std::any_of(won.begin(), won.end(), [&](const Reward& one) { return one.item == asked; }));
}
