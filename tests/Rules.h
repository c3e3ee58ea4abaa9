#pragma once

#include "tests/FreshClient.h"

// The game of a client just installed, without its windows.
class Rules : public FreshClient {
 protected:
  Rules() {
    for (const char* folder : {"res/screens", "res/data"}) addSearchPath(folder);
    Game::begin();
  }
};
