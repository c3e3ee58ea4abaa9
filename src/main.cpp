/*
 * Parses the options, sets the writable folder, starts the client and runs it. An exception on the
 * way is printed and becomes exit code 1, as does a run that ended in an error.
 */
#include <SDL.h>

#include <iostream>

#include "Options.h"
#include "engine/FileUtils.h"
#include "engine/Window.h"
#include "game/ServerTime.h"
#include "startup.h"

namespace {

// The user's own folder for programs' files.
std::string platformFolder() {
  char* folder = SDL_GetPrefPath("", "client");
  // SDL answers null when it finds no folder, and the current one serves instead. The path is
  // copied before SDL_free releases it.
  const std::string path = folder ? folder : "./";
  SDL_free(folder);
  return path;
}

}  // namespace

int main(int count, char** words) {
  try {
    const Options options = parseOptions(count, words);
    // A run with a given number of frames does not ask for a display.
    if (options.frames == 0 && !Window::displayPresent()) {
      std::cerr << "There is no display here. ./screens picture LoginUIall/LoginUIView --to login.png paints "
                   "a screen.\n";
      return 1;
    }
    setWritablePath(options.writable.empty() ? platformFolder() : options.writable);
    startUp();
    if (!options.clock.empty()) ServerTime::setNow(options.clock);
    return runApplication(options) ? 0 : 1;
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
