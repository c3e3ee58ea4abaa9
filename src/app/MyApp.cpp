#include "app/MyApp.h"

std::shared_ptr<MyApp> MyApp::create() { return std::make_shared<MyApp>(); }

void MyApp::run(const std::string&) {}
