/*
 * Runs the sample battle from the command line and returns 0 after the battle or the help, 1 when
 * an exception ended it and 2 for arguments it cannot use.
 */
#include <exception>
#include <iostream>
#include <string_view>

#include "engine/FileUtils.h"
#include "fight/Driver.h"

namespace {

constexpr std::string_view help = R"(usage: battle [--package FOLDER]
Fights a sample battle and writes its log to a.txt and 1.txt.
FOLDER holds the client's data, by default the folder "package" beside this program.
)";

}  // namespace

int main(int count, char** arguments) {
  addSearchPath("res/data");
  for (int i = 1; i < count; ++i) {
    const std::string_view option = arguments[i];
    // A last "--package" with no folder after it falls through to the usage text and ends with 2.
    if (option == "--package" && i + 1 < count) {
      setPackageFolder(arguments[++i]);
    } else if (option == "--help") {
      std::cout << help;
      return 0;
    } else {
      std::cerr << help;
      return 2;
    }
  }
  try {
    runSampleBattle();
  } catch (const std::exception& error) {
    std::cerr << "battle: " << error.what() << '\n';
    return 1;
  }
}
