#pragma once

#include <memory>
#include <string>

#include "Options.h"
#include "app/Connect/GameConnection.h"
#include "engine/Graphics.h"
#include "engine/Resources.h"
#include "engine/Stage.h"
#include "engine/Window.h"

// The application: opens the display, shows one scene after another and runs the frame loop.
class MyApp {
 public:
  static std::shared_ptr<MyApp> create(const Options& options);
  static MyApp& get() { return *current_; }
  ~MyApp();

  // Shows the scene and returns when the player has closed the window.
  void run(const std::string& scene);
  // One turn of the frame loop; false when it is to end. An error shows its report.
  bool frame(float seconds);
  void leave() { open_ = false; }

  // The scene that takes over when the current frame has ended.
  void enterScene(const std::string& scene) { next_ = scene; }
  GameConnection& connection() { return connection_; }

  // Begins anew with freshly loaded data.
  void restart();

 private:
  explicit MyApp(const Options& options);
  void playOn();
  void showNextScene();
  void reportError(const std::string& text);

  static inline MyApp* current_ = nullptr;

  Options options_;
  Window window_;
  Graphics graphics_;
  Resources resources_;
  Stage stage_;
  GameConnection connection_{[this](const char* scene) { enterScene(scene); }};
  std::string next_;
  bool reload_ = false;  // before the next scene
  bool open_ = true;
  bool failed_ = false;  // an error has reached the frame loop, and its report shows
};
