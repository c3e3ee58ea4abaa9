#pragma once

#include <memory>
#include <string>

#include "Options.h"

// The application: opens the display, shows the first scene and runs the frame loop.
class MyApp {
 public:
  static std::shared_ptr<MyApp> create(const Options& options);

  void run(const std::string& scene);

 private:
  Options options_;
};
