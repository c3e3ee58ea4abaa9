/*
 * Sets up the display and the hooks for taps, resizing and going back, then runs the frame loop. A
 * change of scene is only noted when asked for and carried out at the start of a later frame. An
 * exception within a frame replaces the scene with a report and halts the game's own progress
 * until another scene is entered.
 */
#include "app/MyApp.h"

#include <SDL_timer.h>

#include <algorithm>

#include "ReloadModules.h"
#include "app/Scenes.h"
#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Settings.h"
#include "app/shared/Windows.h"
#include "app/shared/showComments.h"
#include "app/shared/showNotices.h"
#include "config.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Sound.h"
#include "engine/nodes/Button.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/live.h"

namespace {

constexpr double frameTime = 1 / 60.0;  // seconds

void fitToDisplay(const Window& window) {
  DesignRecord record = fitDesign(window.width(), window.height());
  Stage::get().fit({static_cast<float>(record.width), static_cast<float>(record.height)},
                   record.autoscale == "SHOW_ALL" ? Fit::ShowAll : Fit::FixedHeight);
}

void askToLeave() {
  Alert::show(Language::text("common", "leave"), Language::text("common", "leaveText"), Alert::TYPE_YES_NO,
              [](bool yes) {
                if (yes) MyApp::get().leave();
              });
}

}  // namespace

std::shared_ptr<MyApp> MyApp::create(const Options& options) {
  return std::shared_ptr<MyApp>(new MyApp(options));
}

// Members are built in the order of their declaration, so the window and graphics exist before the
// resources and stage that receive them.
MyApp::MyApp(const Options& options)
    : options_(options),
      window_("星夜王冠", options.width, options.height, options.frames > 0),
      resources_(&graphics_),
      stage_(window_, graphics_) {
  // Set first, so that whatever runs from here on can reach the application through get().
  current_ = this;
  onLeaveLastWindow(askToLeave);
  Node::onEveryTap([] { Sound::get().play("tap"); });
  Button::onIdleTap([] { MoveMessage::show(Language::text("common", "notOpen")); });
  fitToDisplay(window_);
  stage_.onResize([this] {
    fitToDisplay(window_);
    placeWindows(stage_.scene());
  });
  stage_.onBack([] {
    if (UILayer* window = topWindow()) window->back();
  });
  Settings::applySound();
  if (options.frames == 0) Sound::get().open();
  Sound::get().playMusic("city");
}

MyApp::~MyApp() {
  window_.hide();
  Sound::get().close();
  current_ = nullptr;
}

void MyApp::run(const std::string& scene) {
  enterScene(scene);
  double last = Clock::now();
  for (int count = 0; options_.frames == 0 || count < options_.frames; ++count) {
    double now = Clock::now();
    if (!frame(static_cast<float>(now - last))) return;
    // A run with a fixed number of frames ends at the first error, whereas an open one goes on and
    // shows the report.
    if (failed_ && options_.frames > 0) throw std::runtime_error("The client stopped at this error.");
    last = now;
    // After 10 ms of work about 6.7 of the 16.7 ms are left, and the cast makes that a wait of 6.
    // Runs with a fixed number of frames do not wait.
    double left = frameTime - (Clock::now() - now);
    if (left > 0 && options_.frames == 0) SDL_Delay(static_cast<Uint32>(left * 1000));
  }
}

bool MyApp::frame(float seconds) {
  try {
    if (!next_.empty()) showNextScene();
    if (!failed_) playOn();  // what fails in every frame would never let its report show
    if (!stage_.frame(seconds)) open_ = false;
  } catch (const std::exception& error) {
    reportError(error.what());
  }
  return open_;
}

void MyApp::playOn() {
  Game::live();
  showNotices();
  showComments();
  // Comes last, so it already meets what the steps before it did in this frame.
  KqEventCenter::tellChanges();
}

void MyApp::showNextScene() {
  // The name is taken out before the scene is built, so a scene that asks for another while being
  // made has its wish kept for the next frame.
  std::string scene = std::move(next_);
  next_.clear();
  failed_ = false;
  if (reload_) {
    stage_.show(std::make_shared<Node>());  // the old windows hold rows of the tables that go now
    ReloadModules();
    resources_.images.reload();
    Sound::get().reload();
  }
  // Reached only if the reload went through; after an exception the flag stays set and the next
  // scene tries again.
  reload_ = false;
  // The flags may have been loaded anew.
  fitToDisplay(window_);
  // The setting counts in units of 1,048,576 bytes, so 256 becomes 268,435,456. It is clamped
  // first because a negative value must not reach the unsigned cast.
  resources_.images.setBudget(static_cast<size_t>(std::clamp(TEXTURE_MEMORY, 0.0, 65536.0)) << 20);
  stage_.show(makeScene(scene));
}

// The reload itself waits for showNextScene(), so the current frame still ends with the old data.
void MyApp::restart() {
  connection_.close();
  reload_ = true;
  enterScene("LaunchScene");
}

void MyApp::reportError(const std::string& text) {
  failed_ = true;
  logError(text);
  // A scene still waiting would otherwise replace the report in the next frame.
  next_.clear();
  auto scene = std::make_shared<Node>();
  scene->add(makeWindow("GeneralUIall/GenaralUIView_bug " + text));
  stage_.show(scene);
}
