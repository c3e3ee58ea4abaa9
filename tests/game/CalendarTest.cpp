#include "game/Calendar.h"

#include "game/Stocks.h"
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
    ServerTime::setNow("2026-02-28 12:00");
    ServerTime::setNow(last);
    Calendar::count("this", 2, renews);
    Calendar::count("this", 1, renews);
    EXPECT_EQ(Calendar::done("this"), 3) << last;
    ServerTime::setNow(first);
    EXPECT_EQ(Calendar::done("this"), 0) << first;
  }
  Calendar::count("once", 1, Renews::Never);
  ServerTime::setNow("2036-01-01 00:00");
  EXPECT_EQ(Calendar::done("once"), 1);
}

TEST_F(Rules, StocksComeBackWithTimeUpToTheirMost) {
  Record& player = RoleData::get().player_info;
  player.set("power", 100);
  Game::live();
  setClock("2026-03-03 12:32");
  EXPECT_EQ(player.whole("power"), 105);  // one every six minutes
  EXPECT_NEAR(Stocks::secondsToNext("power"), 240, 1);
  setClock("2026-03-04 12:00");
  EXPECT_EQ(player.whole("power"), 120);
  player.set("power", 150);  // a gift may go beyond
  Game::live();
  EXPECT_EQ(player.whole("power"), 150);
}

TEST_F(Rules, AMinuteIsAChangeAndTheGameBeginsAnew) {
  const unsigned long before = changes();
  Game::live();
  EXPECT_EQ(changes(), before);
  setClock("2026-03-03 12:01");
  EXPECT_GT(changes(), before);

  RoleData::get().player_info.set("name", "x");
  Game::begin();
  EXPECT_NE(RoleData::get().player_info.text("name"), "x");
}
