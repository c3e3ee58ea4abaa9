#include "game/Tollgates.h"

#include <set>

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
    level = stages.front()->whole("level");
  }
  EXPECT_EQ(maps.size(), 28u);
  EXPECT_LE(Tollgates::ofChapter(27).back()->whole("opens"), 100);
}

TEST_F(Rules, ThePlayerIsStoppedSomewhereInTheMiddle) {
  auto wins = [](int chapter) {
    int won = 0;
    for (int i = 0; i < 5; ++i)
      won += Battles::fightOut(Battles::against(*Tollgates::ofChapter(chapter).front())).won;
    return won;
  };
  EXPECT_EQ(wins(Tollgates::newestChapter()), 5);
  EXPECT_LE(wins(18), 1);
  EXPECT_EQ(wins(27), 0);
  player().player_info.set("level", 100);
  for (Record& servant : player().servants) servant.set("level", 70);
  EXPECT_GE(wins(18), 4);  // who grows goes on
}
