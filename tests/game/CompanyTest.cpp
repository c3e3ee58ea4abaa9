/*
 * Checks what the player does together with others: chats, partners and schools, tasks for two and
 * stakes in the ring. The player's call comes first, and the others answer once the clock moves
 * on. A stake is also a line to the world, so it falls under the same wait as chatting there.
 */
#include "game/Chats.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/DyGuild.h"
#include "game/Relations.h"
#include "game/Ring.h"
#include "game/Tasks.h"
#include "tests/game/Rules.h"

using Relations::Partner;
using Relations::School;

namespace {

bool said(const std::string& channel, const std::string& text) {
  for (const Record& line : Chats::lines(channel)) {
    if (line.text("text") == text) return true;
  }
  return false;
}

}  // namespace

TEST_F(Rules, WhoIsKeptOffIsSilentEverywhere) {
  const std::string other = "10086003";
  ASSERT_TRUE(said("world", "试炼之塔卡在第40层，谁有带弓兵的阵容？"));
  Chats::say(other, "在吗");
  Chats::keepOff(other, true);
  // Heard while the player is kept off: the line must be hidden but not lost, as it shows again
  // afterwards.
  Chats::hear("world", other, "听得到吗");
  setClock("2026-03-03 12:01");  // no answer either
  for (const char* channel : {"world", "guild", "10086003"}) {
    for (const Record& line : Chats::lines(channel)) EXPECT_NE(line.text("player"), other);
  }
  EXPECT_FALSE(Chats::meet(other));
  Chats::keepOff(other, false);
  EXPECT_TRUE(said("world", "听得到吗"));
}

TEST_F(Rules, WordsToTheWorldTakeTimeAndThoseToAGuildStayThere) {
  // An ordinary and a full-width space say nothing, so they are refused and start no wait for the
  // next line.
  EXPECT_FALSE(Chats::say("world", " 　"));
  EXPECT_TRUE(Chats::say("world", "一"));
  EXPECT_FALSE(Chats::say("world", "二"));
  EXPECT_TRUE(Chats::say("guild", "三"));
  DyGuild::get().join(ConfigData::get("guilds", 20260120));
  EXPECT_FALSE(said("guild", "三"));
  setClock("2026-03-03 12:01");
  EXPECT_TRUE(Chats::say("world", "二"));
}

TEST_F(Rules, TheOthersAnswerAndAreFoundTogether) {
  for (const char* player : {"10086009", "10086010", "10086004"}) Relations::apply(Partner, player);
  EXPECT_EQ(Relations::with(Partner), "");
  setClock("2026-03-03 12:01");
  EXPECT_EQ(Relations::with(Partner), "10086010");  // the first who agrees
  EXPECT_TRUE(Relations::applied(Partner).empty());

  Relations::end(School);
  Relations::offerToTeach(false);
  Relations::apply(School, "10086018");  // of a lower level
  EXPECT_TRUE(Relations::applied(School).empty());
}

TEST_F(Rules, TasksOfTwoAskBothForTheirPart) {
  const Record& tower = ConfigData::get("tasks", 602);
  setClock("2026-03-04 06:00");
  Deeds::did("tower", 5);
  // Only the player's own part so far. By evening the other has done theirs, and once the two part
  // it falls back to 1.
  EXPECT_EQ(Tasks::progress(tower), 1);
  setClock("2026-03-04 20:00");
  EXPECT_EQ(Tasks::state(tower), Tasks::State::Claimable);
  Relations::end(School);
  EXPECT_EQ(Tasks::progress(tower), 1);
}

TEST_F(Rules, AStakeIsWonTwiceOrLost) {
  const int gold = player().amount(1);
  Ring::post(10000, "");
  // Refused while the first stake stands, so the gold goes down once. In the same way the second
  // cancel gives nothing back.
  Ring::post(10000, "");
  EXPECT_EQ(player().amount(1), gold - 10000);
  Ring::cancel();
  Ring::cancel();
  EXPECT_EQ(player().amount(1), gold);

  Ring::post(10000, "");
  EXPECT_EQ(Ring::posted(), 0);  // each one is a line to the world
  setClock("2026-03-03 12:01");
  Ring::post(10000, "");
  setClock("2026-03-03 12:03");
  ASSERT_EQ(Ring::posted(), 0);
  ASSERT_EQ(Ring::fights().size(), 1u);
  // The stake was paid on posting. A victory returns it twice, -10000 + 20000 = 10000; a defeat
  // returns nothing.
  EXPECT_EQ(player().amount(1), gold + (Ring::fights().front().has("won") ? 10000 : -10000));

  const auto post = [] {
    // Filled up each time, so that a refusal cannot come from the player's own lack of gold.
    player().player_info.set("gold", Ring::mostStake);
    Ring::post(Ring::mostStake, "");
    return Ring::posted() > 0;
  };
  int minute = 4;
  for (; minute < 60 && post(); minute += 2) setClock("2026-03-03 12:" + std::to_string(10 + minute));
  EXPECT_LT(minute, 60);  // the others' gold is not endless
  setClock("2026-03-04 12:00");
  EXPECT_TRUE(post());
}
