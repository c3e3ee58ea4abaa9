#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>

namespace fs = std::filesystem;

namespace {

using Names = std::vector<std::string>;

// Every include of the folder's files begins with one of these.
void expectIncludes(const std::string& folder, const Names& allowed) {
  const std::regex include("#include \"([^\"]+)\"");
  for (const auto& entry : fs::recursive_directory_iterator(fs::path(SOURCE_FOLDER) / folder)) {
    std::ifstream file(entry.path());
    for (std::string line; std::getline(file, line);) {
      std::smatch match;
      if (!std::regex_search(line, match, include)) continue;
      EXPECT_TRUE(std::any_of(allowed.begin(), allowed.end(),
                              [&](const std::string& start) { return match[1].str().starts_with(start); }))
          << entry.path() << " includes " << match[1];
    }
  }
}

}  // namespace

TEST(Floors, NoneStandsOnAHigherOne) {
  Names below = {"engine/"};
  expectIncludes("engine", below);
  for (const char* floor : {"fight", "game", "app/shared"}) {
    below.push_back(floor + std::string("/"));
    if (floor == std::string("app/shared")) below.insert(below.end(), {"app/KQutil.h", "config.h"});
    expectIncludes("src/" + std::string(floor), below);
  }
  // Features share the battle's window and reach the application, but know nothing of one another.
  below.insert(below.end(), {"app/Fight/", "app/MyApp.h", "app/public/"});
  for (const auto& feature : fs::directory_iterator(fs::path(SOURCE_FOLDER) / "src/app")) {
    const std::string name = "app/" + feature.path().filename().string();
    if (!feature.is_directory() || name == "app/public" || name == "app/Login") continue;
    Names allowed = below;
    allowed.push_back(name + "/");
    expectIncludes("src/" + name, allowed);
  }
}
