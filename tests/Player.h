#pragma once

#include <string>

#include "app/shared/Windows.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/TextInput.h"
#include "startup.h"
#include "tests/FreshClient.h"
#include "tools/Tester.h"

// Somebody who plays a client just installed.
class Player : public FreshClient, public Tester {
 protected:
  void start(const std::string& scene = "LaunchScene") {
    startUp();
    Tester::start(scene, 1138 / 4, 640 / 4);  // painting takes most of the time, and nobody looks
    wait(0.25f);
  }
  // Into the city, with a window open.
  void enter(const std::string& window) {
    start("MainUIView");
    openWindow(window);
    wait(0.5f);
  }
};
