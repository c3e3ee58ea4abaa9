/*
 * Compares the data tables with the program's source, taken as plain text: the words of the tables
 * are looked up among the quoted words of the .cpp files below src. A match shows that both spell
 * a word alike, not that the code does anything with it. Deeds are sought as a call of did,
 * attributes as a bare quoted name, and items by their record.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "game/ConfigData.h"
#include "game/Items.h"
#include "tests/game/Rules.h"

namespace fs = std::filesystem;

namespace {

const fs::path source = SOURCE_FOLDER;

std::string code() {
  std::ostringstream text;
  for (const auto& entry : fs::recursive_directory_iterator(source / "src"))
    if (entry.path().extension() == ".cpp") text << std::ifstream(entry.path()).rdbuf();
  return text.str();
}

}  // namespace

// A deed is a word in a table and one in the code: where they differ, nobody could ever earn the reward.
TEST_F(Rules, EveryDeedThatCountsIsToldSomewhere) {
  const std::string code = ::code();
  for (const char* table : {"tasks", "st_ranking"}) {
    for (const auto& [id, row] : ConfigData::table(table)) {
      if (!row.has("deed")) continue;
      EXPECT_NE(code.find("did(\"" + row.text("deed") + '"'), std::string::npos) << row.text("deed");
    }
  }
}

// So is an attribute, numbered or not: a misspelt one is missing.
TEST_F(Rules, TablesSayOnlyWhatTheCodeKnows) {
  const std::string code = ::code();
  // Trailing digits stay out of the captured group, so "place3" in the code makes "place" known.
  const std::regex quoted("\"([a-z_A-Z]+)[0-9]*\""), items("([0-9]+) x[0-9]+");
  std::set<std::string> known;
  for (std::sregex_iterator word(code.begin(), code.end(), quoted), end; word != end; ++word)
    known.insert((*word)[1]);
  for (const auto& file : fs::directory_iterator(source / "res/data")) {
    const std::string table = file.path().stem();
    if (!table.starts_with("st_") && table != "tasks") continue;
    for (const auto& [id, row] : ConfigData::table(table)) {
      for (const auto& [name, value] : row) {
        // Cut the same way as above: in "place3" the last character that is no digit is at 4, so 5
        // characters are left.
        EXPECT_TRUE(known.contains(name.substr(0, name.find_last_not_of("0123456789") + 1)))
            << table << ' ' << id << " has an unknown " << name;
        // The whole value has to match: "25003 x10" is looked up as item 25003, other values are
        // not looked at.
        if (std::smatch item; std::regex_match(value, item, items)) {
          EXPECT_TRUE(itemRecord(std::stoi(item[1])).has("name")) << table << ' ' << id << ": " << value;
        }
      }
    }
  }
}
