/*
 * Fights whole battles and checks that equal seeds give equal logs, and that the driver prints its
 * result and writes the log to two files. The driver uses plain file names, so the fixture makes a
 * temporary folder the current one for each test. The battle data is unloaded first, to be read
 * again from the search path set here.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/FileUtils.h"
#include "engine/Modules.h"
#include "fight/BattleLogic.h"
#include "fight/Driver.h"
#include "fight/SampleBattle.h"
#include "tests/TemporaryFolder.h"

namespace {

namespace fs = std::filesystem;

// Runs in a folder of its own, with the client's own skills.
class SampleBattleTest : public testing::Test {
 protected:
  SampleBattleTest() {
    setPackageFolder("");
    setSearchPaths({"res/data"});
    unloadModule("BattleData");
    fs::current_path(folder_.path(""));
  }
  // Leaves the folder before folder_ is destroyed, which happens after this body.
  ~SampleBattleTest() override {
    fs::current_path(before_);
    setSearchPaths({});
  }

  const TemporaryFolder folder_;

 private:
  // Initialized before the constructor's body runs, so it still holds the folder from before the
  // change.
  const fs::path before_ = fs::current_path();
};

std::string fight(const SampleBattle& sample, int seed) {
  BattleLogic battle;
  battle.LogSwitch("", "");
  battle.InitBattle(sample.own.units, sample.own.master, sample.own.holySoul, sample.enemy.units,
                    sample.enemy.master, sample.enemy.holySoul, FIGHTTYPE::AUTO, seed, FIGHTMODE::MODE1);
  while (battle.Update() == FIGHTRESULT::PASS) continue;
  const std::string log = battle.GetAllLog();
  // Without that line, two seeds can differ only by how the battle went. A log with no line break
  // would make substr throw.
  return log.substr(log.find('\n'));  // the first line names the seed
}

int count(const std::string& text, const std::string& part) {
  int found = 0;
  for (std::size_t at = text.find(part); at != std::string::npos; at = text.find(part, at + 1)) ++found;
  return found;
}

}  // namespace

TEST_F(SampleBattleTest, TheSeedAloneDecides) {
  testing::internal::CaptureStderr();
  EXPECT_EQ(fight(stageSample(), 355), fight(stageSample(), 355));
  EXPECT_NE(fight(stageSample(), 355), fight(stageSample(), 356));
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "");  // every skill is known
}

TEST_F(SampleBattleTest, TheDriverLeavesItsResultAndLogs) {
  // Longer filler than the log, of a letter that the log lacks: a single x left over would show
  // that the old file was not replaced.
  std::ofstream("1.txt") << std::string(1000000, 'x');
  testing::internal::CaptureStdout();
  runSampleBattle();
  // Searching backwards from position 0 can match only at the start, so this asks whether the
  // output begins so.
  EXPECT_EQ(testing::internal::GetCapturedStdout().rfind("result = LOSE\nown 5: ", 0), 0u);

  const std::string log = folder_.read("1.txt");
  EXPECT_EQ(log, folder_.read("a.txt"));
  EXPECT_EQ(log.find('x'), std::string::npos);

  // Each step has its cool-downs, the last one too.
  const std::size_t end = log.find("the enemy wins\n");
  ASSERT_NE(end, std::string::npos);
  EXPECT_EQ(count(log.substr(end), "cds  skill_id = 601202\ncds  skill_cd = "), 1);
  EXPECT_EQ(count(log.substr(end), "cds  skill_id = 603103\ncds  skill_cd = "), 1);
  // Both skills must be logged equally often, over the whole battle and not only at its end.
  EXPECT_EQ(count(log, "cds  skill_id = 601202\n"), count(log, "cds  skill_id = 603103\n"));
}

TEST_F(SampleBattleTest, TheDriverReportsAnUnwritableLog) {
  for (const char* file : {"a.txt", "1.txt"}) {
    // A folder of that name cannot be opened as a file, which makes the writing fail whatever
    // rights the user has.
    fs::create_directory(file);
    testing::internal::CaptureStdout();
    EXPECT_THROW(runSampleBattle(), std::runtime_error) << file;
    // Ends the capture, as a second one cannot begin while the first is running.
    testing::internal::GetCapturedStdout();
    fs::remove(file);
  }
}
