/*
 * Checks the daily modes against their clocks and payments: tower, space crack, bosses, melee and
 * attackers. The usual path is to ask for a battle, let Battles::fightOut() play it and hand the
 * result to settle(), which pays and books it; tower and crack are told of wins directly. Much is
 * reset with the day, at an hour that differs between modes, so amounts are noted before and
 * compared after. Where luck decides, the tests count over many tries or accept either outcome as
 * long as the books agree.
 */
#include <algorithm>
#include <set>

#include "game/Attackers.h"
#include "game/Battles.h"
#include "game/Bosses.h"
#include "game/ConfigData.h"
#include "game/Mails.h"
#include "game/Melee.h"
#include "game/SpaceCrack.h"
#include "game/Tower.h"
#include "tests/game/Rules.h"

namespace {

constexpr int crown = 39910, crystal = 30005;

const Record& box(int id) {
  return ConfigData::get("st_tower_box", id);
}

}  // namespace

TEST_F(Rules, TheTowerBeginsAnewEveryMorningAndRemembersTheBestFloor) {
  EXPECT_EQ(Tower::floor(), 37);
  while (Tower::floor() == 37) Tower::win();
  EXPECT_EQ(Tower::floorsToSweep(), 0);
  // Opening a box ends the climb for the day, and a second opening brings nothing.
  EXPECT_FALSE(Tower::open(box(1)).empty());
  EXPECT_TRUE(Tower::isOver());
  EXPECT_TRUE(Tower::open(box(1)).empty());

  int swept = 0;
  for (const char* day : {"2026-03-04 05:00", "2026-03-05 06:00"}) {
    setClock(day);
    EXPECT_FALSE(Tower::isOver());
    EXPECT_EQ(Tower::floor(), 1);
    EXPECT_TRUE(Tower::open(box(1)).empty());  // nothing has been climbed
    // A sweep pays what the fights would.
    const int before = player().amount(crown);
    int fought = 0;
    for (int stage = 0; stage < 30; ++stage) fought += Tower::win().amount;
    fought += Tower::sweep().amount;
    EXPECT_EQ(player().amount(crown), before + fought);
    // Zero means the first of the two mornings, with nothing to compare yet. The second must bring
    // the same total.
    if (swept) {
      EXPECT_EQ(fought, swept);
    }
    swept = fought;
    // 30 fights and the sweep end after floor 37, the best one so far, at the first stage of the
    // next.
    EXPECT_EQ(Tower::floor(), 38);
    EXPECT_EQ(Tower::stage(), 1);
    EXPECT_EQ(Tower::sweep().amount, 0);
  }
}

TEST_F(Rules, FoesGrowWithTheirFloorStageAndDifficulty) {
  auto life = [](const BattleRecord& battle) {
    long long sum = 0;
    for (const BattleUnit& unit : battle.enemy.units) sum += unit.cur_hp;
    return sum;
  };
  const long long floor37 = life(Tower::battle());
  EXPECT_GT(life(Tower::battle(true)), floor37);
  Tower::win();
  // With the win above these are 5 * stages wins, so the battle is on the same stage five floors
  // higher.
  for (int i = 1; i < 5 * Tower::stages; ++i) Tower::win();
  EXPECT_GT(life(Tower::battle()), floor37);
  for (int stage = 2; stage <= SpaceCrack::stages; ++stage)
    EXPECT_GT(SpaceCrack::power(stage), SpaceCrack::power(stage - 1)) << stage;

  // On each day a harder boss gives less of its life.
  for (const char* day : {"2026-03-02 13:00", "2026-03-04 13:00", "2026-03-06 13:00"}) {
    setClock(day);
    // Above any share of wins, so the first boss passes. After that 10 of 10 followed by 7 of 10
    // is fine, 7 followed by 8 is not.
    double before = 2;
    for (const auto& [id, boss] : ConfigData::table("st_boss")) {
      double won = 0;
      for (int i = 0; i < 10; ++i) won += Battles::fightOut(Bosses::battle(boss)).won;
      EXPECT_LE(won / 10, before) << day << ' ' << id;
      before = won / 10;
    }
    EXPECT_LT(before, 0.5);
  }
}

TEST_F(Rules, TheSpaceCrackPaysOnceADayForAStageAndItsStars) {
  constexpr int badge = 30047, stone = 30007;
  EXPECT_EQ(SpaceCrack::next(), 4);
  const int badges = player().amount(badge), stones = player().amount(stone);
  EXPECT_GT(SpaceCrack::win(4, 1).stones.amount, 0);
  // Three stars after one pay the two missing badges but no second stone, and the two stars after
  // that add nothing: together 3 badges and 1 stone.
  const SpaceCrack::Won again = SpaceCrack::win(4, 3);
  EXPECT_EQ(again.stones.amount, 0);
  EXPECT_EQ(again.badges.amount, 2);
  EXPECT_EQ(SpaceCrack::win(4, 2).points, 0);
  EXPECT_EQ(player().amount(badge), badges + 3);
  EXPECT_EQ(player().amount(stone), stones + 1);
  EXPECT_EQ(SpaceCrack::next(), 5);
  // Stage 4 has been won today already, so a sweep has to wait until the next morning.
  EXPECT_FALSE(SpaceCrack::canSweep(4));

  setClock("2026-03-04 05:00");
  EXPECT_EQ(SpaceCrack::next(), 1);
  EXPECT_EQ(SpaceCrack::starsToday(), 0);
  EXPECT_TRUE(SpaceCrack::canSweep(4));
  EXPECT_FALSE(SpaceCrack::canSweep(8));  // never won
  SpaceCrack::win(4, 3);                  // begun before
  EXPECT_EQ(SpaceCrack::starsToday(), 0);
}

TEST_F(Rules, BossesPayForTheDamage) {
  const Record &easy = ConfigData::get("st_boss", 1), &hard = ConfigData::get("st_boss", 3);
  EXPECT_FALSE(Bosses::canFight(easy));  // a Tuesday
  setClock("2026-03-04 12:00");
  EXPECT_FALSE(Bosses::canFight(hard));  // the player's level
  ASSERT_TRUE(Bosses::canFight(easy));
  const int crystals = player().amount(crystal);
  BattleResult result = Battles::fightOut(Bosses::battle(easy));
  ASSERT_TRUE(result.won);
  EXPECT_EQ(Bosses::settle(easy, result).amount, 2);
  // battle() and settle() do not ask canFight(), so the hard boss can be fought here although the
  // player's level is too low for it.
  result = Battles::fightOut(Bosses::battle(hard));
  ASSERT_FALSE(result.won);
  // A lost fight still pays for the damage done, here at least 1 and at most 5.
  const int part = Bosses::settle(hard, result).amount;
  EXPECT_GT(part, 0);
  EXPECT_LT(part, 6);
  EXPECT_EQ(player().amount(crystal), crystals + 2 + part);
  // The easy boss is spent after its fight; Friday offers it again, but at 20:00 it is closed.
  EXPECT_FALSE(Bosses::canFight(easy));
  setClock("2026-03-06 12:00");
  EXPECT_TRUE(Bosses::canFight(easy));
  setClock("2026-03-06 20:00");
  EXPECT_FALSE(Bosses::canFight(easy));
}

TEST_F(Rules, TheMeleePaysEveryEveningForThePointsThatWereReached) {
  const int first = player().player_info.whole("melee");
  const size_t past = Melee::records().size(), mails = Mails::all().size();
  EXPECT_EQ(Melee::triesLeft(), 4);
  std::set<std::string> met;
  for (int i = 0; i < 4; ++i) {
    const Record* opponent = Melee::findOpponent();
    ASSERT_TRUE(opponent);
    // insert() reports false for an id that is there already, so no opponent may come twice.
    EXPECT_TRUE(met.insert(opponent->text("player_id")).second);
    Melee::begin();
    // Both ratings are noted before settle(), which moves the same number of points from one side
    // to the other: a change of 12 means 12 less for the opponent.
    const int points = player().player_info.whole("melee"), theirs = opponent->whole("melee");
    const BattleResult result = Battles::fightOut(Battles::againstPlayer(*opponent));
    const int change = Melee::settle(*opponent, result);
    EXPECT_EQ(change > 0, result.won);
    EXPECT_EQ(player().player_info.whole("melee"), points + change);
    EXPECT_EQ(opponent->whole("melee"), theirs - change);
    // The record shows the very fight.
    const Record& record = Melee::records().front();
    EXPECT_EQ(record.text("name"), opponent->text("name"));
    EXPECT_EQ(Battles::fightOut(*Battles::kept(record.whole("battle"))).won, result.won);
  }
  EXPECT_EQ(Melee::records().size(), past + 4);
  EXPECT_EQ(Melee::triesLeft(), 0);

  player().player_info.set("guild", "");  // whose dungeon pays by mail, too
  // One mail comes at 21:00, not a minute before and not again later in the evening.
  setClock("2026-03-03 20:59");
  EXPECT_EQ(Mails::all().size(), mails);
  setClock("2026-03-03 21:00");
  ASSERT_EQ(Mails::all().size(), mails + 1);
  EXPECT_EQ(rewardsOf(Mails::all().front())[0].amount, rewardsOf(Melee::reward())[0].amount);
  setClock("2026-03-03 23:00");
  EXPECT_EQ(Mails::all().size(), mails + 1);
  player().player_info.set("melee", 100);  // below the first reward
  setClock("2026-03-04 00:00");
  // Counted after midnight, so that only mail of the second evening would show.
  const size_t before = Mails::all().size();
  EXPECT_EQ(Melee::triesLeft(), Melee::triesADay);
  setClock("2026-03-04 21:00");
  EXPECT_EQ(Mails::all().size(), before);
  setClock("2026-03-09 00:00");  // a new season
  EXPECT_EQ(player().player_info.whole("melee"), first);
}

TEST_F(Rules, TheMeleeBringsOtherOpponentsEachDay) {
  std::set<std::string> before;
  for (const char* day : {"2026-03-03 13:00", "2026-03-04 13:00", "2026-03-05 13:00"}) {
    setClock(day);
    std::set<std::string> met;
    // Each round uses up one try through begin(), which is what ends the loop.
    for (; Melee::triesLeft() > 0; Melee::begin()) {
      const Record opponent = *Melee::findOpponent();
      EXPECT_FALSE(before.contains(opponent.text("player_id"))) << day;
      Melee::settle(opponent, Battles::fightOut(Battles::againstPlayer(opponent)));
      met.insert(opponent.text("player_id"));
    }
    // Only the day before is remembered; an opponent may return after that.
    before = met;
  }
}

TEST_F(Rules, TheMeleePaysWhoeverHasFoughtAlsoLater) {
  // The space after the id keeps longer ids with the same beginning out of the count.
  const auto paid = [] {
    return std::count_if(Mails::all().begin(), Mails::all().end(),
                         [](const Record& mail) { return mail.text("reward1").starts_with("39909 "); });
  };
  const auto before = paid();
  setClock("2026-03-05 21:00");  // the player has fought on the 3rd
  EXPECT_EQ(paid(), before + 1);
  setClock("2026-03-06 21:00");
  EXPECT_EQ(paid(), before + 1);
  // Beginning is enough to count as having fought; no result is settled here.
  Melee::begin();
  setClock("2026-03-07 21:00");
  EXPECT_EQ(paid(), before + 2);
}

TEST_F(Rules, AboutEveryThirdVictoryDrawsOutAnAttacker) {
  int came = 0;
  for (int i = 0; i < 300; ++i) {
    const size_t before = Attackers::all().size();
    Attackers::meet();
    if (Attackers::all().size() == before) continue;
    ++came;
    // The newcomer stands at the end of the list, at the index of the old size. It is sent away
    // again so that the limit on own attackers does not keep out the next.
    Attackers::letGo(Attackers::all()[before].whole("id"));
  }
  // A third of 300 is 100, with a standard deviation of about 8, so 25 leaves room for three of
  // them.
  EXPECT_NEAR(came, 100, 25);
}

TEST_F(Rules, AttackersKeepTheirWoundsAndLeaveInTime) {
  const int id = Attackers::all().front().whole("id");
  const int diamonds = Attackers::diamonds(), score = Attackers::score();
  ASSERT_TRUE(Attackers::begin(id));
  EXPECT_EQ(Attackers::diamonds(), diamonds - 1);
  const int whole = Attackers::battle(id).enemy.units[0].cur_hp;
  EXPECT_GT(Attackers::settle(id, whole / 2, "50 0 0 0 0 0").score, 0);
  // Half of the life is gone and the next battle starts there; the 1 allows for rounding.
  EXPECT_NEAR(Attackers::battle(id).enemy.units[0].cur_hp, whole / 2, 1);
  EXPECT_EQ(Attackers::lifeLeft(*Attackers::all().find(id)), 50);
  Attackers::settle(id, whole / 2, "0 0 0 0 0 0");
  EXPECT_FALSE(Attackers::all().find(id));
  EXPECT_FALSE(Attackers::begin(id));
  EXPECT_GT(Attackers::score(), score);

  const int published = Attackers::all().front().whole("id");
  Attackers::publish(published);
  setClock("2026-03-03 12:31");
  EXPECT_LT(Attackers::all().find(published)->whole("life"), 100);  // others have fought it

  // About 33 would come out of a hundred victories, but no more than four of the player's own may
  // stand at once.
  for (int i = 0; i < 100; ++i) Attackers::meet();
  EXPECT_LE(std::count_if(Attackers::all().begin(), Attackers::all().end(),
                          [](const Record& attacker) { return attacker.has("own"); }),
            4);
  setClock("2026-03-04 09:00");
  EXPECT_FALSE(Attackers::all().empty());  // others have been published
  for (const Record& attacker : Attackers::all()) EXPECT_FALSE(attacker.has("own"));
  EXPECT_EQ(Attackers::diamonds(), Attackers::mostDiamonds);
  EXPECT_EQ(Attackers::score(), 0);
}
