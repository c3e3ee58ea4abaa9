/*
 * Checks the chapters in two ways: how their stages are laid out, and how hard they are for the
 * fixture's player. The second is measured by fighting the stages out and counting wins, first
 * with the servants as they are and then with stronger ones.
 */
#include "game/Tollgates.h"

#include <set>
#include <utility>

#include "game/Battles.h"
#include "tests/game/Rules.h"

TEST_F(Rules, EveryIslandIsAChapterOfGrowingStages) {
  EXPECT_EQ(Tollgates::chapters(), 28);
  std::set<std::string> maps;
  int level = 0;
  for (int chapter = 0; chapter < Tollgates::chapters(); ++chapter) {
    maps.insert(Tollgates::chapter(chapter).text("map"));
    const std::vector<const Record*> stages = Tollgates::ofChapter(chapter);
    EXPECT_EQ(stages.size(), chapter == 0 ? 3 : 8);
    EXPECT_EQ(std::count_if(stages.begin(), stages.end(), [](auto* s) { return Tollgates::isHidden(*s); }),
              chapter == 0 ? 0 : 2);
    for (const Record* stage : stages) EXPECT_GE(stage->whole("level"), level);
    // Kept from the chapter's first stage, so the next chapter may not fall below this one's
    // start, while the order within a chapter is free.
    level = stages.front()->whole("level");
  }
  EXPECT_EQ(maps.size(), 28u);
  EXPECT_LE(Tollgates::ofChapter(27).back()->whole("opens"), 100);
}

TEST_F(Rules, TwoChaptersAreOpenToThePlayerAndTheNextOnesAskForGrowth) {
  const auto wins = [](int chapter) {
    int won = 0;
    // A chapter after the first has 8 stages, 2 of them hidden: 5 rounds of 6 make the 30 fights
    // that the limits below refer to.
    for (int i = 0; i < 5; ++i)
      for (const Record* stage : Tollgates::ofChapter(chapter))
        won += !Tollgates::isHidden(*stage) && Battles::fightOut(Battles::against(*stage)).won;
    return won;
  };
  const int newest = Tollgates::newestChapter();
  EXPECT_GE(wins(newest), 28);  // of 30
  EXPECT_GE(wins(newest + 1), 25);
  for (int chapter : {newest + 3, newest + 5, newest + 10}) EXPECT_LE(wins(chapter), 1) << chapter;

  // This growth is to open the chapter three ahead, but not the one ten ahead.
  for (Record& servant : player().servants)
    for (const auto& [value, by] : {std::pair("level", 20), {"grade", 6}, {"breakthrough", 3}})
      servant.add(value, by);
  EXPECT_GE(wins(newest + 3), 25);
  EXPECT_LE(wins(newest + 10), 1);
}
