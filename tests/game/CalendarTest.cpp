/*
 * Checks what becomes of counts, stocks, mails and offers when the clock passes the hours at which
 * they renew, and when it is set back. Calendar keeps a count under a name until its period ends,
 * and each feature with a daily limit is watched through one number. A test settles the state at
 * one moment, moves the clock and reads again, so these steps must stay in that order.
 */
#include "game/Calendar.h"

#include <functional>
#include <limits>

#include "game/Battles.h"
#include "game/Bosses.h"
#include "game/ConfigData.h"
#include "game/Dial.h"
#include "game/Dungeons.h"
#include "game/GoldHand.h"
#include "game/GuildDungeon.h"
#include "game/Labyrinths.h"
#include "game/Mails.h"
#include "game/Melee.h"
#include "game/MonthCards.h"
#include "game/Relations.h"
#include "game/Ring.h"
#include "game/SignIn.h"
#include "game/SpaceCrack.h"
#include "game/Stocks.h"
#include "game/Stores.h"
#include "game/Summons.h"
#include "game/Tasks.h"
#include "game/Tollgates.h"
#include "game/Tower.h"
#include "tests/game/Rules.h"

using Calendar::Renews;

TEST_F(Rules, CountsBeginAnewAtTheirHour) {
  const struct {
    Renews renews;
    const char *last, *first;  // moments of the old period and the new one
  } cases[] = {{Renews::Day, "2026-03-03 23:59", "2026-03-04 00:00"},
               {Renews::Morning, "2026-03-04 04:59", "2026-03-04 05:00"},
               {Renews::Evening, "2026-03-04 20:59", "2026-03-04 21:00"},
               {Renews::Week, "2026-03-08 23:59", "2026-03-09 00:00"},
               {Renews::Month, "2026-02-28 23:59", "2026-03-01 00:00"}};
  for (const auto& [renews, last, first] : cases) {
    // Each case goes back to the same early moment, so that the clock enters the old period from
    // before and not from where the last case ended.
    ServerTime::setNow("2026-02-28 12:00");
    ServerTime::setNow(last);
    // Counts under one name add up, 2 + 1 = 3, and must be gone in the first minute of the next
    // period.
    Calendar::count("this", 2, renews);
    Calendar::count("this", 1, renews);
    EXPECT_EQ(Calendar::done("this"), 3) << last;
    ServerTime::setNow(first);
    EXPECT_EQ(Calendar::done("this"), 0) << first;
  }
  Calendar::count("once", 1, Renews::Never);
  ServerTime::setNow("2036-01-01 00:00");
  EXPECT_EQ(Calendar::done("once"), 1);
  constexpr int most = std::numeric_limits<int>::max();
  // Added to the 1 that is already there, this would pass the greatest int. The count must stop at
  // the most instead.
  Calendar::count("once", most, Renews::Never);
  EXPECT_EQ(Calendar::done("once"), most);
}

TEST_F(Rules, EverythingDailyComesBackAtItsHour) {
  const Record &goods = *Stores::goods(1, 0).front(), &labyrinth = ConfigData::get("st_labyrinth", 1),
               &foe = ConfigData::get("st_guild_foe", 1), &boss = ConfigData::get("st_boss", 1);
  const Record& hidden = *Tollgates::ofChapter(1).back();
  const Record& mission = *Tasks::ofKind("epic").back();
  // Fought once and handed to the legends, classes and bosses below, which take a finished result.
  const BattleResult fight = Battles::fightOut(Battles::against(hidden));
  MonthCards::buy(MonthCards::cards[0]);
  player().player_info.set("diamond", 100000);
  // What state returns must be changed by use, in whichever direction: tries go down, uses go up.
  // Only equality with the first value is checked, so the numbers need no common meaning.
  const struct {
    const char *name, *hour;
    std::function<int()> state;
    std::function<void()> use;
  } all[] = {
      {"summons", "00:00", [] { return Summons::isFree(Summons::One); }, [] { Summons::draw(Summons::One); }},
      {"dial", "00:00", [] { return Dial::price(1); }, [] { Dial::turn(1); }},
      {"gold hand", "00:00", GoldHand::used, [] { GoldHand::use(1); }},
      {"month card", "00:00", [] { return MonthCards::claimed(MonthCards::cards[0]); },
       [] { MonthCards::claim(MonthCards::cards[0]); }},
      {"sign-in", "00:00", [] { return SignIn::ready(SignIn::Page::Month); },
       [] { SignIn::sign(SignIn::Page::Month); }},
      {"store", "00:00", [&] { return Stores::left(1, goods); }, [&] { Stores::buy(1, goods, 1); }},
      {"store's refresh", "00:00", Stores::refreshesLeft, [] { Stores::refresh(2); }},
      {"hidden stage", "00:00", [&] { return Tollgates::triesLeft(hidden); },
       [&] { Tollgates::win(hidden, 3); }},
      {"daily task", "00:00", [] { return Tasks::progress(ConfigData::get("tasks", 201)); },
       [] { Tollgates::win(Tollgates::stage(1), 3); }},
      {"epic mission", "00:00", Tasks::canComplete, [&] { Tasks::complete(mission); }},
      {"legends", "00:00", [] { return Dungeons::triesLeft(Dungeons::Legend); },
       [&] { Dungeons::endLegend(ConfigData::get("st_legend", 1), fight); }},
      {"classes", "00:00", [] { return Dungeons::triesLeft(Dungeons::Class); },
       [&] { Dungeons::endClass(ConfigData::get("st_class_battle", 1), fight); }},
      {"gold battlefield", "00:00", [] { return Dungeons::triesLeft(Dungeons::Gold); },
       [] { Dungeons::endGold(1000); }},
      {"melee", "00:00", Melee::triesLeft, Melee::begin},
      {"bosses", "00:00", Bosses::triesLeft, [&] { Bosses::settle(boss, fight); }},
      {"guild's dungeon", "00:00", GuildDungeon::triesLeft, [&] { GuildDungeon::enter(foe); }},
      {"tower", "05:00", Tower::stage, [] { Tower::win(); }},
      {"space crack", "05:00", SpaceCrack::next, [] { SpaceCrack::win(1, 3); }},
      {"labyrinth", "05:00", [&] { return Labyrinths::state(labyrinth); },
       [&] { Labyrinths::enter(labyrinth); }},
  };
  setClock("2026-03-04 12:00");
  // Read for the whole table before the first use, as one use may change another's number: the
  // hidden stage and the daily task both win a stage.
  std::vector<int> fresh;
  for (const auto& daily : all) fresh.push_back(daily.state());
  for (const auto& daily : all) daily.use();
  const auto expect = [&](const std::string& hour, bool morning) {
    setClock("2026-03-05 " + hour);
    for (size_t i = 0; i < std::size(all); ++i) {
      // At 00:00 and 04:59 only the entries of midnight may be fresh; tower, space crack and
      // labyrinth must stay used up until 05:00. Coming back too early fails as much as not coming
      // back.
      const bool back = morning || all[i].hour == std::string("00:00");
      EXPECT_EQ(all[i].state() == fresh[i], back) << all[i].name << " at " << hour;
    }
  };
  setClock("2026-03-04 23:59");
  for (size_t i = 0; i < std::size(all); ++i) EXPECT_NE(all[i].state(), fresh[i]) << all[i].name;
  expect("00:00", false);
  expect("04:59", false);
  expect("05:00", true);
}

TEST_F(Rules, StocksComeBackWithTimeUpToTheirMost) {
  Record& player = RoleData::get().player_info;
  player.set("power", 100);
  Game::live();
  // 32 minutes hold 5 whole steps of six, which makes 105, and 2 minutes of the next, so 4 minutes
  // or 240 seconds remain. A whole day would give far more than 120, where the stock must stop.
  setClock("2026-03-03 12:32");
  EXPECT_EQ(player.whole("power"), 105);  // one every six minutes
  EXPECT_NEAR(Stocks::secondsToNext("power"), 240, 1);
  setClock("2026-03-04 12:00");
  EXPECT_EQ(player.whole("power"), 120);
  player.set("power", 150);  // a gift may go beyond
  Game::live();
  EXPECT_EQ(player.whole("power"), 150);
}

TEST_F(Rules, AClockSetBackHoldsNothingUp) {
  Record& info = player().player_info;
  info.set("power", 50);
  Game::live();
  Ring::post(Ring::stakeStep, "");
  // Gold is filled up before each challenge, so that none is refused for want of it, and the
  // assertion ends the loop if one cannot be taken up.
  while (!Ring::challenges().empty()) {
    info.set("gold", 1'000'000);
    ASSERT_TRUE(Ring::takeUp(Ring::challenges().front().whole("id")));
  }
  Relations::end(Relations::School);
  const size_t students = Relations::asking(Relations::School).size();
  Relations::apply(Relations::Partner, "10086003");
  // Two days back, then one hour on. Time must count from the new moment: 60 minutes bring 10
  // power, from 50 to 60, and the jump itself brings none.
  setClock("2026-03-01 12:00");
  setClock("2026-03-01 13:00");
  EXPECT_GT(Relations::asking(Relations::School).size(), students);
  EXPECT_TRUE(Relations::applied(Relations::Partner).empty());
  EXPECT_EQ(info.whole("power"), 60);
  EXPECT_EQ(Ring::posted(), 0);
  EXPECT_FALSE(Ring::challenges().empty());
}

TEST_F(Rules, ADayCountsOnceEvenWhenTheClockIsSetBack) {
  const MonthCards::Card& card = MonthCards::cards[0];
  player().player_info.set("guild", "");  // whose dungeon pays by mail, too
  setClock("2026-03-04 21:00");           // with prizes of the day and the evening
  const size_t mails = Mails::all().size();
  const int days = MonthCards::daysLeft(card);
  ASSERT_GT(days, 1);
  // Goes back over the edges of the evening and the day, then forward again. Neither mails nor the
  // card's days may be counted a second time.
  for (const char* time : {"2026-03-03 20:59", "2026-03-04 21:00"}) setClock(time);
  EXPECT_EQ(Mails::all().size(), mails);
  EXPECT_EQ(MonthCards::daysLeft(card), days);
}

TEST_F(Rules, AMinuteIsAChangeAndTheGameBeginsAnew) {
  const unsigned long before = changes();
  // No time has passed, so the number of changes must stay the same; the minute below must raise
  // it.
  Game::live();
  EXPECT_EQ(changes(), before);
  setClock("2026-03-03 12:01");
  EXPECT_GT(changes(), before);

  RoleData::get().player_info.set("name", "x");
  Game::begin();
  EXPECT_NE(RoleData::get().player_info.text("name"), "x");
}
