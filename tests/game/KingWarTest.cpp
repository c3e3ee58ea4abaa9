/*
 * Leads the tournament through its week by the clock and checks that rounds, replays, titles and
 * bets agree with each other. A round is decided when the clock reaches 20:00 on its day, and the
 * following Monday makes the weekend's winner champion and starts the matches afresh. Bets are
 * taken from the player's diamonds and return as honour by mail.
 */
#include "game/KingWar.h"

#include "game/Battles.h"
#include "game/Mails.h"
#include "tests/game/Rules.h"

namespace {

class KingWars : public Rules {
 protected:
  static int honour() { return player().amount(KingWar::honour); }
};

}  // namespace

TEST_F(KingWars, AWeekGoesFromTheSignUpToTheChampion) {
  setClock("2026-03-02 09:00");  // a Monday
  const std::string former = KingWar::champions(2).front().player;
  KingWar::signUp();
  EXPECT_TRUE(KingWar::signedUp());
  EXPECT_EQ(KingWar::champions(2).front().player, former);
  EXPECT_TRUE(KingWar::ownMatches().empty());
  const int edition = KingWar::champions(1).at(0).edition;

  setClock("2026-03-04 19:59");
  EXPECT_FALSE(KingWar::matches(KingWar::Weekdays)[0].fought());
  setClock("2026-03-04 20:00");
  const std::vector<KingWar::Match>& matches = KingWar::matches(KingWar::Weekdays);
  // Winners of two neighbours meet in one match: the winner of match 3 becomes players[1] of match
  // 5.
  for (size_t i = 0; i < 4; ++i) EXPECT_EQ(matches[i].winner(), matches[4 + i / 2].players[i % 2]);
  ASSERT_EQ(KingWar::ownMatches().size(), 1u);
  EXPECT_GE(KingWar::best(), 1);
  EXPECT_FALSE(matches[4].fought());

  setClock("2026-03-08 20:00");  // Sunday's final
  EXPECT_TRUE(matches[6].fought());
  // A copy, for the winner is still needed after the new week has replaced the matches.
  const KingWar::Match last = KingWar::matches(KingWar::Weekend)[6];
  ASSERT_EQ(last.fights.size(), 3u);
  for (const KingWar::Match::Fight& fight : last.fights) {
    const BattleRecord* battle = Battles::kept(fight.battle);
    ASSERT_TRUE(battle);
    EXPECT_EQ(Battles::fightOut(*battle).won, fight.won);  // what a replay shows
  }
  EXPECT_EQ(KingWar::nextRound(), nullptr);

  setClock("2026-03-09 09:00");
  EXPECT_EQ(KingWar::champions(1).at(0).player, last.winner());
  EXPECT_EQ(KingWar::champions(1).at(0).edition, edition + 1);
  EXPECT_FALSE(KingWar::signedUp());
  EXPECT_FALSE(KingWar::matches(KingWar::Weekdays)[0].fought());
}

TEST_F(KingWars, BetsAreSettledAfterTheirMatch) {
  setClock("2026-03-03 19:00");
  const std::string favourite = KingWar::matches(KingWar::Weekdays)[0].players[0];
  const std::string rival = KingWar::matches(KingWar::Weekdays)[0].players[1];
  const int diamonds = player().amount(2);
  EXPECT_FALSE(KingWar::bet(favourite, 100));  // too early
  setClock("2026-03-03 20:00");
  EXPECT_TRUE(KingWar::bet(favourite, 300));
  EXPECT_TRUE(KingWar::bet(rival, 200));
  // 300 and 200 have used up the limit of 500.
  EXPECT_FALSE(KingWar::bet(rival, 50));  // more than can be set
  EXPECT_EQ(player().amount(2), diamonds - 500);

  const int before = honour();
  setClock("2026-03-04 20:00");
  Mails::claimAll();
  const bool right = KingWar::matches(KingWar::Weekdays)[0].winner() == favourite;
  // The right bet pays four times its stake, 300 to 1200 or 200 to 800, and the wrong one nothing.
  EXPECT_EQ(honour(), before + (right ? 1200 : 800));
  EXPECT_EQ(KingWar::staked(), 0);
  EXPECT_EQ(KingWar::betLeft(), 500);
  EXPECT_FALSE(KingWar::bet(right ? rival : favourite, 50));  // who is out wins no further round
}
