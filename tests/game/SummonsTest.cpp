/*
 * Draws summons for the player of the Rules fixture and compares diamonds, souls and servants
 * before and after. Price and offer hang on the game clock, so the tests move it across the end of
 * a day and of a week.
 */
#include "game/Summons.h"

#include <algorithm>

#include "game/Deeds.h"
#include "game/Servants.h"
#include "tests/game/Rules.h"

namespace {

double diamonds() {
  return RoleData::get().player_info.number("diamond");
}

}  // namespace

TEST_F(Rules, TheFirstSummonsOfADayIsFree) {
  player().player_info.set("diamond", 80);
  // Only a minute lies between the two times, but midnight too: the second free draw shows that
  // the date counts and not 24 hours.
  for (const char* day : {"2026-03-03 23:59", "2026-03-04 00:00"}) {
    setClock(day);
    const double before = diamonds();
    const int deeds = Deeds::ever("summon");
    EXPECT_TRUE(Summons::isFree(Summons::One)) << day;
    EXPECT_EQ(Summons::draw(Summons::One).size(), 1u);
    EXPECT_EQ(diamonds(), before) << day;
    EXPECT_FALSE(Summons::isFree(Summons::One)) << day;
    EXPECT_EQ(Deeds::ever("summon"), deeds + 1);
  }
  const int souls = player().amount(Summons::soul);
  EXPECT_EQ(Summons::draw(Summons::One).size(), 1u);
  // The second draw on a day is paid: 80 - 60 = 20. The refused draws below must give no souls, so
  // these grow once.
  EXPECT_EQ(diamonds(), 20);
  EXPECT_TRUE(Summons::draw(Summons::One).empty());  // there is too little left
  EXPECT_TRUE(Summons::draw(Summons::Ten).empty());
  EXPECT_EQ(player().amount(Summons::soul), souls + Summons::souls);
}

TEST_F(Rules, TenSummonsAlwaysBringAServantAndASecondCopyBringsFragments) {
  player().player_info.set("diamond", 540 * 40);
  int known = 0;
  for (int i = 0; i < 40; ++i) {
    const std::vector<Summons::Summoned> all = Summons::draw(Summons::Ten);
    ASSERT_EQ(all.size(), 10u);
    EXPECT_TRUE(std::any_of(all.begin(), all.end(), [](const auto& one) { return one.servant != 0; }));
    for (const Summons::Summoned& one : all) {
      EXPECT_TRUE(!one.servant || Servants::find(one.servant));
      if (!one.known) continue;
      ++known;
      EXPECT_EQ(one.reward.item, Servants::fragmentOf(one.servant));
    }
  }
  EXPECT_GT(known, 0);
}

TEST_F(Rules, TheLimitedSummonsChangesItsServantsWithTheWeek) {
  const std::vector<int> now = Summons::limited();
  // The first is what a new week starts with, so only another one shows that a choice lasts to the
  // week's end.
  Summons::choose(now[1]);
  setClock("2026-03-08 23:59");
  // 8 March 2026 is a Sunday, and the offer changes as Monday begins.
  EXPECT_EQ(Summons::secondsLeft(), 60);
  EXPECT_EQ(Summons::chosen(), now[1]);
  setClock("2026-03-09 00:00");
  const std::vector<int> next = Summons::limited();
  EXPECT_EQ(Summons::chosen(), next[0]);
  for (int servant : now) EXPECT_EQ(std::count(next.begin(), next.end(), servant), 0) << servant;

  ASSERT_EQ(Summons::draw(Summons::OfServant).size(), 1u);
  EXPECT_TRUE(Servants::find(next[0]));
  EXPECT_TRUE(Summons::draw(Summons::OfServant).empty());  // its materials are used up
}
