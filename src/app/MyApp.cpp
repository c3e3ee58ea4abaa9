#include "app/MyApp.h"

std::shared_ptr<MyApp> MyApp::create(const Options& options) {
  auto app = std::make_shared<MyApp>();
  app->options_ = options;
  return app;
}

void MyApp::run(const std::string&) {}
