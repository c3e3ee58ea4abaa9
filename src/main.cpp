#include <SDL.h>

#include <iostream>

#include "Options.h"
#include "engine/FileUtils.h"
#include "startup.h"

namespace {

// The user's own folder for programs' files.
std::string platformFolder() {
  char* folder = SDL_GetPrefPath("", "client");
  const std::string path = folder ? folder : "./";
  SDL_free(folder);
  return path;
}

}  // namespace

int main(int count, char** words) {
  try {
    const Options options = parseOptions(count, words);
    setWritablePath(options.writable.empty() ? platformFolder() : options.writable);
    startUp();
    return runApplication(options) ? 0 : 1;
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
