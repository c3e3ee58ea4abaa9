/*
 * Follows teams through the ruins: they are sent out, gather a yield every ten minutes, may be
 * robbed, and bring their finds home by mail when the site closes. The tests steer this by the
 * clock and by setting the player's dust, servants and robberies beforehand. Dust is the common
 * measure, as it is found, looted and paid for boxes.
 */
#include "game/ConfigData.h"
#include "game/Mails.h"
#include "game/RemainsData.h"
#include "game/luck.h"
#include "tests/game/Rules.h"

namespace {

class Ruins : public Rules {
 protected:
  // A fixed seed makes the chances fall alike in each run.
  Ruins() { luck() = Random(1); }
  static RemainsData& data() { return RemainsData::get(); }
  static int dust() { return player().amount(RemainsData::dust); }
};

constexpr int site = 101;

}  // namespace

TEST_F(Ruins, TeamsGatherUntilTheCloseAndBringTheirFindsHome) {
  setClock("2026-03-03 18:00");
  data().sendTeam(site);
  data().openBarrier(site);
  setClock("2026-03-03 18:30");
  // Half an hour has passed, so the find is doubled. An hour has six yields of ten percent each:
  // an income of 50 gives 30.
  const int perHour = 2 * data().found(site);
  EXPECT_EQ(perHour, 6 * 10 * data().income(site) / 100);

  const int before = dust();
  setClock("2026-03-04 10:00");
  EXPECT_FALSE(data().hasTeamExplore(site));

  Mails::claimAll();
  // From 18:00 to the close at 21:00 are three hours, however late the clock is read. The finds
  // reach the bag only once the mail is claimed.
  EXPECT_GE(dust(), before + 3 * perHour);

  for (const char* closed : {"2026-03-04 21:00", "2026-03-05 08:59"}) {
    setClock(closed);
    data().sendTeam(site);
    EXPECT_FALSE(data().hasTeamExplore(site)) << closed;
  }
}

TEST_F(Ruins, ATeamWithoutABarrierCanBeRobbed) {
  for (Record& servant : player().servants) servant.set("level", 1);
  setClock("2026-03-03 09:00");
  for (int other : {101, 102}) data().sendTeam(other);
  EXPECT_NE(data().lineupAt(101), data().lineupAt(102));
  data().openBarrier(102);
  for (int i = 0; i < 3; ++i) data().openBarrier(102);  // one lasts for four hours
  const int diamonds = player().amount(2);
  // Three barriers of four hours already reach from 09:00 to 21:00, so another must cost nothing.
  data().openBarrier(102);  // the team comes home before
  EXPECT_EQ(player().amount(2), diamonds);
  setClock("2026-03-03 20:50");
  // 11 hours 50 minutes are 42600 seconds, or 71 yields.
  const int yields = data().secondsExplored(101) / 600;
  EXPECT_LT(data().found(101), yields * 10 * data().income(101) / 100);
  EXPECT_EQ(data().found(102), yields * 12 * data().income(102) / 100);
}

TEST_F(Ruins, OthersAreFoundAndRobbedAFewTimesADay) {
  // Leaves a single robbery for today, which the win below uses up.
  data().rob_times = RemainsData::plundersADay - 1;
  while (!data().rival(site)) data().search(site);
  ASSERT_TRUE(data().canRob());
  const int before = dust();
  BattleResult won;
  won.won = true;
  data().settleRobbery(site, won);
  EXPECT_EQ(dust(), before + data().loot(site));
  EXPECT_EQ(data().rival(site), nullptr);
  EXPECT_FALSE(data().canRob());
  setClock("2026-03-04 09:00");
  EXPECT_TRUE(data().canRob());
}

TEST_F(Ruins, BoxesOpenOneByOneOrAllAtOnce) {
  const Record& box = ConfigData::get("st_remains_box", 1);
  // Adding the difference leaves exactly 700: three boxes at 200 each, and 100 over, too little
  // for a fourth.
  player().gain(RemainsData::dust, 700 - dust());
  const Reward first = rewardsOf(box).front();
  const int before = player().amount(first.item);
  EXPECT_EQ(RemainsBoxes::affordable(box), 3);
  EXPECT_TRUE(RemainsBoxes::open(box, 3));
  EXPECT_EQ(player().amount(first.item), before + 3 * first.amount);
  EXPECT_EQ(dust(), 100);
  EXPECT_FALSE(RemainsBoxes::open(box, 1));
}
