// Measures what opening windows costs the frame loop, and what their pictures keep of the memory.

#include <algorithm>
#include <cstdio>
#include <stdexcept>
#include <string>

#include "app/MyApp.h"
#include "app/Scenes.h"
#include "app/ServerTime.h"
#include "app/Windows.h"
#include "bench/processorSeconds.h"
#include "engine/Clock.h"
#include "engine/Layout.h"
#include "startup.h"
#include <thread>

namespace {

constexpr double frameTime = 1 / 60.0;  // seconds
constexpr double openingTime = 0.4;

constexpr const char* mainWindows[] = {
    "HeroUIall/HeroUIView",         "HeroUIall/HeroUIView_servant",        "BagUIall/BagUIView",
    "CallUIall/CallUIView",         "TollgateUIall/Tollgate_main",         "StrategyUIall/StrategyUIView",
    "DojoUIall/DojoUIView",         "AssociationUIall/AssociationUIView",  "AssociationUIall/AssociationUIView_fight",
    "ChurchUIall/ChurchUIView",     "LineupUIall/LineupUIView",            "MasterUIall/MasterUIView",
    "StoreUIall/StoreUIView",       "TaskUIall/TaskUIView",                "PayUIall/PayUIView",
    "RankUIall/RankUIView",         "ActivityUI/ActivityUIView",           "AssistantUIall/AssistantUIView",
    "DailyCopyUIall/DailyCopyUIView", "SevenDayUIall/SevenDayUIView",
};

struct Opening {
  double longest = 0;  // milliseconds of our own that one frame took
  double shown = 0;    // milliseconds until the window stood on the display
  size_t memory = 0;
};

Images& images() { return Resources::get().images; }

// One frame in its time, all of it but what the graphics driver does. Answers milliseconds.
double frame() {
  double begun = Clock::now(), start = processorSeconds();
  Stage& stage = Stage::get();
  stage.advance(frameTime);
  if (Node::changed) stage.compose();
  double taken = processorSeconds() - start;
  std::this_thread::sleep_for(std::chrono::duration<double>(frameTime - (Clock::now() - begun)));
  return taken * 1e3;
}

Opening open(const std::string& path) {
  Opening result;
  double start = processorSeconds(), begun = Clock::now();
  std::shared_ptr<UILayer> window = makeWindow(path);
  openWindow(window);
  double made = (processorSeconds() - start) * 1e3;
  do {
    result.longest = std::max(result.longest, made + frame());
    made = 0;
    result.memory = std::max(result.memory, images().memory());
    if (result.shown == 0 && !Stage::get().waiting()) result.shown = (Clock::now() - begun) * 1e3;
  } while (Clock::now() - begun < openingTime || Stage::get().waiting());
  window->removeFromParent();
  frame();
  return result;
}

}  // namespace

int main() {
  startPackaged();
  Options options;
  options.frames = 1;
  std::shared_ptr<MyApp> app = MyApp::create(options);
  Stage::get().setPatient(false);
  ServerTime::setNow("2026-01-15 20:30");
  for (const std::string& path : layoutPaths()) layoutTemplate(path);  // as the client does while it starts
  Stage::get().show(makeScene("MainUIView"));
  for (int i = 0; i < 60; ++i) frame();

  std::printf("%-44s longest own frame, shown after; then again\n", "");
  double longest = 0;
  for (const char* path : mainWindows) {
    Opening first = open(path), again = open(path);
    longest = std::max({longest, first.longest, again.longest});
    std::printf("%-44s %5.1f ms, %4.0f ms   %5.1f ms, %4.0f ms   %4zu MB\n", path, first.longest, first.shown,
                again.longest, again.shown, again.memory >> 20);
  }
  Opening battle = open("FightUIall/FightUIView 2");
  std::printf("%-44s %5.1f ms, %4.0f ms\n", "from the city to the first battle", battle.longest, battle.shown);

  size_t windows = 0, most = 0;
  for (const std::string& path : layoutPaths()) {
    try {
      Opening opening = open(path);
      if (opening.longest > 8) std::printf("  %s %.1f ms\n", path.c_str(), opening.longest);
      most = std::max(most, opening.memory);
      ++windows;
    } catch (const std::runtime_error& error) {
      std::printf("%s\n", error.what());
    }
  }
  std::printf("%zu windows open once: textures take %zu MB, %zu at the most\n", windows, images().memory() >> 20,
              most >> 20);
}
