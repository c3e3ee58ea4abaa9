/*
 * Opens windows from their layouts, some with mistakes put into the XML descriptions or tables
 * behind them. Changed files are put in place with download first; then come start and openWindow,
 * and the window on top or the text on stderr is looked at. A mistake must not stop a window from
 * opening, nor spoil the right parts around it.
 */
#include "app/shared/Windows.h"

#include <regex>
#include <sstream>

#include "engine/Stage.h"
#include "tests/Player.h"

namespace {
using Windows = Player;
}  // namespace

TEST_F(Windows, EveryLayoutOpensAsAWindow) {
  start("MainUIView");
  const size_t before = Stage::get().scene().children().size();
  for (const std::string& layout : layoutPaths()) {
    SCOPED_TRACE(layout);
    EXPECT_NO_THROW(openWindow(layout));
    Stage::get().frame(0);
    // A layout may add more than one child, so children are taken from the back until the first
    // count is reached. The next layout then opens over the same scene.
    while (Stage::get().scene().children().size() > before)
      Stage::get().scene().children().back()->removeFromParent();
  }
}

TEST_F(Windows, TellMistakesInTheirDescriptionsAndGoOn) {
  download("res/data/windows/TaskUIall.xml", R"(<windows>
  <window layout="TaskUIall/TaskUIView_task" poppup="yes">
    <hidde>Image_01</hidde>
    <hide>Image_03 Image_01</hide>
    <fill Text_titel="a" Text_taskName_N="b"/>
    <move node="Image_02" dx="1" dz="1"/>
    <pin node="Image_02" edge="lefft"/>
    <put in="Node_none" layout="ItemIcon"/>
    <put in="Image_02" layout="ItemIkon"/>
    <put in="Image_02" layout="ItemIcon" Image_none="UI/a.png"/>
    <open node="Button_go" window="TaskUIall/TaskUIVeiw"/>
    <play node="ProjectNode_reward_01" range="none"/>
    <tabs><tap box="Button_go"/></tabs>
    <tabs><tab box="Button_get" shows="Image_03"/></tabs>
    <list in="Image_02" layout="ItemIcon"/>
    <fill Text_taskIllustrate_N="c"/>
  </window>
</windows>)");
  start("MainUIView");
  testing::internal::CaptureStderr();
  openWindow("TaskUIall/TaskUIView_task");
  std::istringstream log(testing::internal::GetCapturedStderr());
  int line = 2;
  for (const char* word : {"poppup", "hidde", "Image_03", "Text_titel", "dz", "lefft", "Node_none",
                           "ItemIkon", "Image_none", "TaskUIVeiw", "none", "tap", "Image_03", "Image_02"}) {
    std::string told;
    std::getline(log, told);
    EXPECT_NE(told.find("TaskUIall.xml:" + std::to_string(line++) + ": "), told.npos) << told;
    EXPECT_NE(told.find(word, told.find(".xml:")), told.npos) << told;
  }
  EXPECT_EQ(log.peek(), EOF);
  const Layout& window = topWindow()->uimap;
  // A right word beside a wrong one still counts: Image_01 is hidden although Image_03 before it
  // was told as a mistake.
  EXPECT_FALSE(window.at("Image_01").visible());
  EXPECT_EQ(window.at<Label>("Text_taskName_N").text(), "b");
  EXPECT_EQ(window.at<Label>("Text_taskIllustrate_N").text(), "c");
}

TEST_F(Windows, TellAPanelThatHoldsItself) {
  download("res/data/windows/TaskUIall.xml", R"(<windows><window layout="TaskUIall/TaskUIView_task">
    <put in="Image_01" layout="TaskUIall/TaskUIView_task"/></window></windows>)");
  start("MainUIView");
  testing::internal::CaptureStderr();
  openWindow("TaskUIall/TaskUIView_task");
  EXPECT_NE(testing::internal::GetCapturedStderr().find("TaskUIall.xml:2: too many panels"),
            std::string::npos);
}

// One wrong word in each table, and the window that needs it.
TEST_F(Windows, OpenAlsoWithMistakesInTables) {
  const struct {
    const char *table, *right, *wrong, *window;
  } mistakes[] = {
      {"st_hand_book", "chapter=\"1\"", "chapter=\"one\"",
       "GeneralUIall/GeneralUIView_newHandBook/GeneralUIView_newHandBook"},
      {"st_fight", "foes=\"6037\"", "foes=\"abc\"", "DailyCopyUIall/DailyCopyUIView_goldBattle"},
      {"st_store", "worth=\"1000\"", "worth=\"abc\"", "SevenDayUIall/SevenDayUIView"},
      {"st_chapter", " drops=", " dropps=", "TollgateUIall/Tollgate_main"},
      {"st_limited", "servants=\"[^\"]*\"", "", "CallUIall/CallUIView"},
  };
  for (const auto& [table, right, wrong, window] : mistakes) {
    const std::string file = "res/data/" + std::string(table) + ".xml", text = readFile(file).value();
    const std::string changed = std::regex_replace(text, std::regex(right), wrong);
    // If the pattern matched nothing, the table would stay as it was and the rest would prove
    // nothing.
    ASSERT_NE(changed, text) << table;
    download(file, changed);
  }
  start("MainUIView");
  for (const auto& mistake : mistakes) {
    SCOPED_TRACE(mistake.table);
    EXPECT_NO_THROW(openWindow(mistake.window));
    // A call that opened nothing would not throw either, so the name on top is compared, too.
    EXPECT_EQ(topWindow()->name(), mistake.window);
  }
}
