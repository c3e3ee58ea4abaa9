/*
 * Follows the dial's free turn, its price in diamonds and its points over days and into the next
 * week.
 */
#include "game/Dial.h"

#include "game/Items.h"
#include "tests/game/Rules.h"

TEST_F(Rules, TheDialTurnsOnceADayForFreeAndCountsItsPointsForAWeek) {
  player().player_info.set("diamond", 450);
  EXPECT_FALSE(Dial::turn(10).won.empty());
  EXPECT_EQ(Dial::price(1), 0);  // ten turns leave it
  player().player_info.set("diamond", 0);
  EXPECT_NE(Dial::turn(1).slot, 0);
  EXPECT_EQ(Dial::points(), 110);

  // The free turn is spent, so without diamonds nothing turns or counts.
  player().player_info.set("diamond", 0);
  EXPECT_EQ(Dial::turn(1).slot, 0);
  EXPECT_EQ(Dial::points(), 110);
  setClock("2026-03-04 00:00");
  EXPECT_EQ(Dial::price(1), 0);
  setClock("2026-03-09 00:00");
  EXPECT_EQ(Dial::points(), 0);
}
