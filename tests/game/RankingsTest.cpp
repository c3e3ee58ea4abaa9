/*
 * Checks the boards against the clock and the player's own record: the order of entries, the
 * player's place, the steps in which the others' values move, and the prize mails at the end of a
 * day or week. A test changes something, moves time with setClock, which also runs Game::live, and
 * then reads the board or the mails anew. The fixture begins on a Tuesday, so Sunday is 8 March
 * and a new week opens on the 9th.
 */
#include "game/Rankings.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string>

#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Mails.h"
#include "game/Players.h"
#include "tests/game/Rules.h"

namespace {

// Ranks the board afresh on each call, so calls before and after a change can be compared. 1 is
// the top, and 0 means having no place at all.
int place(const std::string& ranking) {
  return Rankings::ownPlace(Rankings::by(ranking));
}

}  // namespace

TEST_F(Rules, RankingsFollowWhatThePlayerDoes) {
  for (const auto& [id, ranking] : ConfigData::table("st_ranking")) {
    const std::vector<Rankings::Entry> all = Rankings::by(ranking.text("value"));
    ASSERT_GT(all.size(), 4u) << ranking.text("value");
    for (size_t i = 1; i < all.size(); ++i) EXPECT_GE(all[i - 1].value, all[i].value);
  }
  const int before = place("level");
  player().player_info.set("level", 99);
  EXPECT_GT(before, 1);
  EXPECT_EQ(place("level"), 1);

  EXPECT_EQ(place("spent"), 0);
  // Going through change makes this count as spending. The 3000 still count on Sunday, but no
  // longer a minute into Monday.
  player().change("diamond", -3000);
  const int spent = place("spent");
  EXPECT_GT(spent, 0);
  setClock("2026-03-08 23:00");  // the others have spent more by then
  EXPECT_GT(place("spent"), spent);
  setClock("2026-03-09 00:01");
  EXPECT_EQ(place("spent"), 0);
}

TEST_F(Rules, TheBestBlowOfADayDoesNotGrowWithTheClock) {
  const auto blows = [] {
    // Keyed by name, so that a player is found again however the places have shifted.
    std::map<std::string, double> all;
    for (const Rankings::Entry& entry : Rankings::by("best_damage"))
      all[entry.player->text("name")] = entry.value;
    return all;
  };
  setClock("2026-03-05 00:02");
  EXPECT_LT(blows().size(), 3u);
  setClock("2026-03-05 12:00");
  const std::map<std::string, double> noon = blows();
  EXPECT_GT(noon.size(), 4u);
  setClock("2026-03-05 23:59");
  const std::map<std::string, double> night = blows();
  EXPECT_GT(night.size(), noon.size());
  // at() throws for a missing name, so this also demands that nobody drops off the board by night.
  for (const auto& [name, blow] : noon) EXPECT_EQ(night.at(name), blow) << name;
}

TEST_F(Rules, TheOthersHaveWhatCanBeEarned) {
  setClock("2026-03-05 13:47");
  for (const auto& [id, ranking] : ConfigData::table("st_ranking")) {
    for (const Rankings::Entry& entry : Rankings::by(ranking.text("value")))
      EXPECT_EQ(std::fmod(entry.value, std::max(1, ranking.whole("step"))), 0) << ranking.text("value");
  }
  const Record& crack = ConfigData::get("st_mode", 7);
  for (const Rankings::Entry& entry : Rankings::by("crack"))
    EXPECT_GE(entry.player->whole("level"), crack.whole("level")) << entry.player->text("name");

  // Taken as a number before the clock moves. Index 1 is another player, as the own one stands at
  // the front.
  const double power = knownPlayers().at(1).number("fight_power");
  setClock("2026-03-06 13:47");
  EXPECT_GT(knownPlayers().at(1).number("fight_power"), power);
}

TEST_F(Rules, PrizesComeByMailOnceWhenTheDayOrWeekHasEnded) {
  player().player_info.set("melee", 0.0);  // which pays by mail, too
  player().player_info.set("guild", "");   // and so does its dungeon
  // Tells how many mails came since its last call: it keeps the count it saw, and exchange hands
  // back the old one while storing the new.
  auto news = [mails = Mails::all().size()]() mutable {
    return Mails::all().size() - std::exchange(mails, Mails::all().size());
  };
  setClock("2026-03-03 23:59");
  EXPECT_EQ(news(), 0u);
  setClock("2026-03-04 00:00");
  EXPECT_EQ(news(), 1u);
  const Record& mail = Mails::all().front();
  EXPECT_TRUE(Mails::rewardWaits(mail));
  // What was done until midnight counts.
  EXPECT_NE(mail.text("text").find("累计伤害"), std::string::npos);
  setClock("2026-03-04 00:01");
  EXPECT_EQ(news(), 0u);

  Deeds::did("dial point", 100000);
  // Five midnights pass in this one step, yet only two mails are due.
  setClock("2026-03-09 09:00");
  EXPECT_EQ(news(), 2u);  // no damage on the last day
  EXPECT_NE(Mails::all().front().text("text").find("幸运点数：第1名"), std::string::npos);
}

TEST_F(Rules, TheWeekPaysForTheLastDaysDamage) {
  setClock("2026-03-08 20:00");
  Deeds::did("damage", 1'000'000'000);
  // Sunday's midnight closes the day and the week together, so the same damage must win in both.
  setClock("2026-03-09 00:00");
  const std::string first = "累计伤害：第1名";
  EXPECT_EQ(
      std::count_if(Mails::all().begin(), Mails::all().end(),
                    [&](const Record& mail) { return mail.text("text").find(first) != std::string::npos; }),
      2);  // the day's mail and the week's
}
