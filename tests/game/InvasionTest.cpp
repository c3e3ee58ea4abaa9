/*
 * Drives days of invasion through the clock: signing up, the boss open from 08:00, its fall, and
 * the dice for its loot. battle() gives a fight, Battles::fightOut() plays it and settle() books
 * the damage, so a test can let time pass or the day change between the last two. The others
 * strike as the clock moves, so a boss's life is read again after each move before it is compared.
 */
#include "game/Invasion.h"

#include "game/Battles.h"
#include "game/ConfigData.h"
#include "game/Mails.h"
#include "game/luck.h"
#include "tests/game/Rules.h"

namespace {

class Invaded : public Rules {
 protected:
  static const Record& boss(int id) { return ConfigData::get("st_invasion", id); }
  static void strengthen() {
    for (Record& servant : player().servants) servant.set("level", 90);
  }
};

}  // namespace

TEST_F(Invaded, ABossIsWornDownByAllAndKilledByOne) {
  setClock("2026-03-03 07:59");
  EXPECT_EQ(Invasion::state(boss(2)), Invasion::Waits);
  EXPECT_EQ(Invasion::minutesTo(boss(2)), 1);
  Invasion::signUp();
  EXPECT_FALSE(Invasion::canFight(boss(2)));
  setClock("2026-03-03 09:00");
  const double before = Invasion::lifeLeft(boss(2));
  EXPECT_LT(before, 100);

  ASSERT_TRUE(Invasion::canFight(boss(2)));
  const int trophies = player().amount(39912);
  const Invasion::Earned earned = Invasion::settle(boss(2), Battles::fightOut(Invasion::battle(boss(2))));
  EXPECT_LT(Invasion::lifeLeft(boss(2)), before);
  EXPECT_EQ(player().amount(39912), trophies + earned.trophies);
  EXPECT_EQ(Invasion::killer(boss(2)), -1);

  // A fight that was left earns no experience; the same result serves below as one that is settled
  // a day late.
  BattleResult broken = Battles::fightOut(Invasion::battle(boss(2)));
  broken.left = true;
  EXPECT_EQ(Invasion::settle(boss(2), broken).exp, 0);

  strengthen();
  // Ends with the boss fallen or with no fight left to the player; the clock then lets the others
  // finish it. Whoever strikes last, the ranking must name one killer.
  while (Invasion::state(boss(2)) != Invasion::Fallen && Invasion::canFight(boss(2)))
    Invasion::settle(boss(2), Battles::fightOut(Invasion::battle(boss(2))));
  setClock("2026-03-03 23:59");
  EXPECT_EQ(Invasion::state(boss(2)), Invasion::Fallen);
  EXPECT_FALSE(Invasion::canFight(boss(2)));
  int killers = 0;
  for (const Invasion::Damage& one : Invasion::ranking(boss(2))) killers += one.killer;
  EXPECT_EQ(killers, 1);

  setClock("2026-03-04 08:00");
  // Yesterday's damage must not reach the boss that has come anew.
  Invasion::settle(boss(2), broken);  // begun before midnight
  EXPECT_EQ(Invasion::lifeLeft(boss(2)), 100);
  EXPECT_FALSE(Invasion::signedUp());
}

TEST_F(Invaded, OnlyWhoHasFoughtDicesForTheLootAndPaysForFurtherThrows) {
  // A fixed seed makes the throws come out alike on each run.
  luck() = Random(1);
  setClock("2026-03-03 08:00");
  Invasion::signUp();
  // Turns off the throws made without the player, so the loop below makes them all.
  Invasion::rollAlone(false);
  EXPECT_FALSE(Invasion::canRoll(boss(2)));  // it lives
  Invasion::settle(boss(2), Battles::fightOut(Invasion::battle(boss(2))));
  setClock("2026-03-03 23:00");
  ASSERT_EQ(Invasion::state(boss(2)), Invasion::Fallen);
  ASSERT_EQ(Invasion::state(boss(1)), Invasion::Fallen);
  // The right to throw goes with the boss that was fought, not with every fallen one.
  EXPECT_FALSE(Invasion::canRoll(boss(1)));

  const Reward loot = rewardOf(boss(2).text("loot"));
  const int owned = player().amount(loot.item);
  player().gain(Invasion::luckyCoin, 100);
  const int coins = player().amount(Invasion::luckyCoin);
  int throws = 0;
  for (; Invasion::canRoll(boss(2)); ++throws) Invasion::roll(boss(2));
  EXPECT_TRUE(Invasion::won(boss(2)));
  EXPECT_GT(Invasion::rolled(boss(2)), Invasion::toBeat(boss(2)));
  // The first throw is free: after 5 throws 4 coins are gone.
  EXPECT_EQ(player().amount(Invasion::luckyCoin), coins - (throws - 1));
  EXPECT_EQ(player().amount(loot.item), owned + loot.amount);
}

TEST_F(Invaded, TheDiceCanBeThrownAsSoonAsTheBossFalls) {
  setClock("2026-03-03 08:00");
  Invasion::signUp();
  Invasion::settle(boss(2), Battles::fightOut(Invasion::battle(boss(2))));
  setClock("2026-03-03 23:00");
  EXPECT_GT(Invasion::rolled(boss(2)), 0);
  EXPECT_EQ(Invasion::rolled(boss(1)), 0);
}

TEST_F(Invaded, TheDiceAreThrownForWhoIsAwayOverMidnight) {
  // Fifteen days give luck enough chances. Each new date closes the day before, whose loot arrives
  // by mail.
  for (int day = 10; day < 25; ++day) {
    setClock("2026-03-" + std::to_string(day) + " 09:00");
    Invasion::signUp();
    Invasion::settle(boss(2), Battles::fightOut(Invasion::battle(boss(2))));
  }
  const Reward loot = rewardOf(boss(2).text("loot"));
  int won = 0;
  for (const Record& mail : Mails::all()) won += rewardOf(mail.text("reward1")).item == loot.item;
  EXPECT_GT(won, 0);
}

TEST_F(Invaded, TheOthersDiceCanAlwaysBeBeaten) {
  const std::time_t begin = ServerTime::now();
  for (int day = 1; day <= 200; ++day) {
    ServerTime::setNow(begin + 86400 * day);
    EXPECT_LT(Invasion::toBeat(boss(1)), 100);
  }
}

TEST_F(Invaded, AFightTakesItsPartThoughTheOthersStrikeMeanwhile) {
  setClock("2026-03-04 09:19");
  Invasion::signUp();
  const double began = Invasion::lifeLeft(boss(2));
  const BattleResult result = Battles::fightOut(Invasion::battle(boss(2)));
  // The share taken must be booked, not the life left. If the fight began at 80 and ended at 78,
  // it took 2; with the boss at 79 meanwhile, 77 remain and not 78.
  const double taken = began - std::stod(Battles::lifeLeft(result));
  setClock("2026-03-04 09:21");
  const double before = Invasion::lifeLeft(boss(2));
  EXPECT_LT(before, began);
  Invasion::settle(boss(2), result);
  EXPECT_NEAR(Invasion::lifeLeft(boss(2)), before - taken, 0.01);
}
