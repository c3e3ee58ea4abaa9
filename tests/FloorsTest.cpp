#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>

namespace fs = std::filesystem;

namespace {

// The client from the ground up. A file includes what stands in its own room and on the floors below, and
// knows nothing of the rooms beside it. A floor's rooms are beginnings of paths.
const std::vector<std::vector<std::string>> floors = {
    {"engine/"},
    {"fight/"},
    {"game/"},
    {"config.", "Options.", "packages/net/"},
    {"info.", "ReloadModules."},
    {"app/public/"},
    {"app/shared/"},
    {"app/Connect/", "app/Fight/", "app/Guide/"},
    {"app/Scenes."},
    {"app/MyApp."},
    {"app/"},  // the features, each in a room of its own
    {"app/windowTable."},
    {"startup."},
    {"main."},
};

struct Room {
  size_t floor = floors.size();
  std::string name;
};

Room roomOf(const std::string& file) {
  Room found;
  for (size_t floor = 0; floor < floors.size(); ++floor) {
    for (const std::string& room : floors[floor])
      if (file.starts_with(room) && room.size() > found.name.size()) found = {floor, room};
  }
  if (found.name == "app/") found.name = file.substr(0, file.find('/', found.name.size()) + 1);
  return found;
}

}  // namespace

TEST(Floors, NoneStandsOnAHigherOne) {
  const std::regex include("#include \"([^\"]+)\"");
  const fs::path source = SOURCE_FOLDER;
  for (const auto& [folder, root] :
       {std::pair(source / "engine", source), {source / "src", source / "src"}}) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
      const std::string extension = entry.path().extension();
      if (extension != ".h" && extension != ".cpp") continue;
      const Room own = roomOf(fs::relative(entry.path(), root).generic_string());
      EXPECT_LT(own.floor, floors.size()) << entry.path() << " stands on no floor";
      std::ifstream file(entry.path());
      for (std::string line; std::getline(file, line);) {
        std::smatch match;
        if (!std::regex_search(line, match, include)) continue;
        const Room other = roomOf(match[1]);
        EXPECT_TRUE(other.floor < own.floor || other.name == own.name)
            << entry.path() << " includes " << match[1];
      }
    }
  }
}
