#include <exception>
#include <iostream>
#include <string>
#include <string_view>

#include "fight/BattleData.h"
#include "fight/Driver.h"

int main(int count, char** arguments) {
  std::string data = "res";
  for (int i = 1; i < count; ++i) {
    const std::string_view option = arguments[i];
    if (option == "--data" && i + 1 < count) {
      data = arguments[++i];
      continue;
    }
    const bool asked = option == "--help";
    (asked ? std::cout : std::cerr) << "usage: battle [--data FOLDER]\n"
                                       "Fights a sample battle and writes its log to a.txt and 1.txt. FOLDER "
                                       "is the client's res folder.\n";
    return asked ? 0 : 2;
  }
  try {
    BattleData::shared().load(data + "/data/skills.xml");
    runSampleBattle();
  } catch (const std::exception& error) {
    std::cerr << "battle: " << error.what() << '\n';
    return 1;
  }
}
