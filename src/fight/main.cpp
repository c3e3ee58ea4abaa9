#include <exception>
#include <iostream>
#include <string_view>

#include "engine/FileUtils.h"
#include "fight/BattleData.h"
#include "fight/Driver.h"

int main(int count, char** arguments) {
  addSearchPath("res/data");
  for (int i = 1; i < count; ++i) {
    const std::string_view option = arguments[i];
    if (option == "--package" && i + 1 < count) {
      setPackageFolder(arguments[++i]);
      continue;
    }
    const bool asked = option == "--help";
    (asked ? std::cout : std::cerr) << "usage: battle [--package FOLDER]\n"
                                       "Fights a sample battle and writes its log to a.txt and 1.txt. FOLDER "
                                       "holds the client's data, by\n"
                                       "default the folder package beside this program.\n";
    return asked ? 0 : 2;
  }
  try {
    BattleData::shared().load();
    runSampleBattle();
  } catch (const std::exception& error) {
    std::cerr << "battle: " << error.what() << '\n';
    return 1;
  }
}
