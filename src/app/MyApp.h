#pragma once

#include <memory>
#include <string>

// The application: opens the display, shows the first scene and runs the frame loop.
class MyApp {
 public:
  static std::shared_ptr<MyApp> create();

  void run(const std::string& scene);
};
