/*
 * Gives each test a client with no modules left over from the test before, an empty writable
 * folder of its own and a running game.
 */
#pragma once

#include <gtest/gtest.h>

#include <string>

#include "engine/FileUtils.h"
#include "engine/Globals.h"
#include "engine/Modules.h"
#include "game/Game.h"
#include "game/luck.h"
#include "tests/TemporaryFolder.h"

// A client just installed, with the real packaged data and nothing downloaded.
class FreshClient : public testing::Test {
 protected:
  FreshClient() {
    for (const std::string& name : loadedModules()) unloadModule(name);
    allowNewGlobals();
    setPackageFolder("");
    setSearchPaths({""});
    setWritablePath(folder.path("files"));
    Game::begin();
    // A fixed seed makes every run draw the same luck.
    luck() = Random(1);
  }

  void download(const std::string& file, const std::string& text) {
    folder.write("files/KQdownloaded/" + file, text);
  }

  TemporaryFolder folder;
};
