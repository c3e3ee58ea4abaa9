/*
 * Checks that the dojo, chats and guilds count time rightly, both in small steps and after the
 * clock is set back.
 */
#include "game/Chats.h"
#include "game/Dojo.h"
#include "game/DyGuild.h"
#include "game/Guilds.h"
#include "tests/game/Rules.h"

TEST_F(Rules, AnHourInTheDojoIsWorthAsMuchMinuteByMinute) {
  const Record& servant = player().servants.front();
  Dojo::send(0, servant.whole("id"));
  const double before = servant.number("exp");
  // Sixty collections must add up to one hour of the grade, so the part of a point that a single
  // minute may leave over must not be lost.
  for (int minute = 1; minute <= 60; ++minute) {
    ServerTime::setNow(ServerTime::now() + 60);
    Dojo::collect();
  }
  EXPECT_NEAR(servant.number("exp"), before + Dojo::grade(0).number("exp"), 1);
}

TEST_F(Rules, NobodyWaitsForTheTimeThatAClockWasAhead) {
  const Record& servant = player().servants.front();
  Dojo::send(0, servant.whole("id"));
  EXPECT_TRUE(Chats::say("world", "有人吗"));
  EXPECT_TRUE(Chats::say("10086003", "你好"));
  const size_t answers = Chats::lines("10086003").size();
  player().player_info.set("post", "member");
  DyGuild::get().leave();
  Guilds::ask(20260120);
  setClock("2026-03-01 12:00");
  EXPECT_EQ(Chats::secondsToWait("world"), 0);
  // A copy, since servant refers to the live record and would change along with it.
  const Record before = servant;
  const size_t lines = Chats::lines("world").size();
  setClock("2026-03-01 13:00");
  // A new level may lower the experience, so a change in either of the two will do.
  EXPECT_TRUE(servant.text("exp") != before.text("exp") || servant.text("level") != before.text("level"));
  EXPECT_GT(Chats::lines("world").size(), lines);
  EXPECT_GT(Chats::lines("10086003").size(), answers);
  EXPECT_FALSE(Guilds::asked(20260120));
}
