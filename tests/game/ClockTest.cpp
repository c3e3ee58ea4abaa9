#include "game/Chats.h"
#include "game/Dojo.h"
#include "tests/game/Rules.h"

TEST_F(Rules, NobodyWaitsForTheTimeThatAClockWasAhead) {
  const Record& servant = player().servants.front();
  Dojo::send(0, servant.whole("id"));
  EXPECT_TRUE(Chats::say("world", "有人吗"));
  setClock("2026-03-01 12:00");
  EXPECT_EQ(Chats::secondsToWait("world"), 0);
  const Record before = servant;
  const size_t lines = Chats::lines("world").size();
  setClock("2026-03-01 13:00");
  EXPECT_TRUE(servant.text("exp") != before.text("exp") || servant.text("level") != before.text("level"));
  EXPECT_GT(Chats::lines("world").size(), lines);
}
