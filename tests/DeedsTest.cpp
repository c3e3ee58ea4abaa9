#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "game/ConfigData.h"
#include "tests/game/Rules.h"

namespace fs = std::filesystem;

// A deed is a word in a table and one in the code: where they differ, nobody could ever earn the reward.
TEST_F(Rules, EveryDeedThatCountsIsToldSomewhere) {
  std::string code;
  for (const auto& entry : fs::recursive_directory_iterator(fs::path(SOURCE_FOLDER) / "src")) {
    if (entry.path().extension() != ".cpp") continue;
    std::ostringstream text;
    text << std::ifstream(entry.path()).rdbuf();
    code += text.str();
  }
  for (const char* table : {"tasks", "st_ranking"}) {
    for (const auto& [id, row] : ConfigData::table(table)) {
      if (!row.has("deed")) continue;
      EXPECT_NE(code.find("did(\"" + row.text("deed") + '"'), std::string::npos) << row.text("deed");
    }
  }
}
