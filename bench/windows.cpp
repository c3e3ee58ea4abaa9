// Measures what opening windows costs the frame loop, and what their pictures keep of the memory.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <string>
#include <thread>

#include "app/Login/ReadAhead.h"
#include "app/MyApp.h"
#include "app/Scenes.h"
#include "app/shared/Windows.h"
#include "bench/processorSeconds.h"
#include "engine/Clock.h"
#include "engine/FileUtils.h"
#include "game/ServerTime.h"
#include "startup.h"

namespace {

constexpr float frameTime = 1 / 60.0f;    // seconds
constexpr double openingTime = 0.3;       // windows have opened by then
constexpr double longestAllowed = 0.008;  // seconds of a frame

constexpr const char* mainWindows[] = {
    "HeroUIall/HeroUIView",
    "HeroUIall/HeroUIView_servant",
    "BagUIall/BagUIView",
    "CallUIall/CallUIView",
    "TollgateUIall/Tollgate_main",
    "StrategyUIall/StrategyUIView",
    "DojoUIall/DojoUIView",
    "AssociationUIall/AssociationUIView",
    "ChurchUIall/ChurchUIView",
    "AssociationUIall/AssociationUIView_fight",
    "LineupUIall/LineupUIView",
    "MasterUIall/MasterUIView",
    "StoreUIall/StoreUIView",
    "TaskUIall/TaskUIView",
    "RankUIall/RankUIView",
    "ActivityUI/ActivityUIView",
    "PayUIall/PayUIView",
    "AssistantUIall/AssistantUIView",
    "DailyCopyUIall/DailyCopyUIView",
    "SevenDayUIall/SevenDayUIView",
};

struct Figures {
  double longest = 0;  // seconds of our own that a frame took: all but what the graphics driver does
  double shown = 0;    // seconds until the window stood on the display
  size_t drawCalls = 0;
  size_t memory = 0;  // bytes of textures

  void include(const Figures& more) {
    longest = std::max(longest, more.longest);
    memory = std::max(memory, more.memory);
  }
};

// Frames come in their time, as pictures do beside them.
template <class Work>
void frame(Figures& figures, Work work) {
  const double begun = Clock::now(), start = processorSeconds();
  Stage& stage = Stage::get();
  work();
  stage.advance(frameTime);
  if (Node::changed) stage.compose();
  figures.longest = std::max(figures.longest, processorSeconds() - start);
  figures.memory = std::max(figures.memory, Resources::get().images.memory());
  std::this_thread::sleep_for(std::chrono::duration<double>(frameTime - (Clock::now() - begun)));
}

Figures readAhead() {
  Figures figures;
  const double begun = Clock::now();
  ReadAhead data;
  while (data.done() < 1) frame(figures, [&] { data.work(0.005); });
  figures.shown = Clock::now() - begun;
  return figures;
}

Figures open(const std::string& path) {
  Figures figures;
  const double begun = Clock::now();
  std::shared_ptr<UILayer> window;
  frame(figures, [&] { openWindow(window = makeWindow(path)); });
  while (Stage::get().waiting()) frame(figures, [] {});
  figures.shown = Clock::now() - begun;
  while (Clock::now() - begun < openingTime) frame(figures, [] {});
  figures.drawCalls = Stage::get().figures().batches;
  frame(figures, [&] { window->removeFromParent(); });
  return figures;
}

void print(const char* name, const Figures& first, const Figures& again) {
  std::printf("%-42s %4.1f ms, after %3.0f ms   again %4.1f ms, after %3.0f ms   %3zu draw calls\n", name,
              first.longest * 1e3, first.shown * 1e3, again.longest * 1e3, again.shown * 1e3,
              again.drawCalls);
}

}  // namespace

int main() {
  setWritablePath("/tmp/client-benchmark");
  startPackaged();
  Options options;
  options.frames = 1;
  std::shared_ptr<MyApp> app = MyApp::create(options);
  Stage::get().setPatient(false);
  ServerTime::setNow("2026-01-15 20:30");
  Figures start = readAhead();
  std::printf("reading ahead takes %.2f s, its longest frame %.1f ms\n", start.shown, start.longest * 1e3);

  Stage::get().show(makeScene("MainUIView"));
  Figures all;
  for (int i = 0; i < 30; ++i) frame(all, [] {});
  std::printf("the city's longest frame of our own takes %.1f ms; that of a window, and until it shows:\n",
              all.longest * 1e3);
  for (const char* path : mainWindows) {
    Figures first = open(path), again = open(path);
    print(path, first, again);
    all.include(first);
  }
  Figures first = open("FightUIall/FightUIView 2"), again = open("FightUIall/FightUIView 2");
  print("from the city to a battle", first, again);

  size_t windows = 0, slow = 0;
  for (const std::string& path : layoutPaths()) {
    if (path.starts_with("exports/") || path.starts_with("test/")) continue;  // no player opens those
    Figures figures = open(path);
    all.include(figures);
    ++windows;
    if (figures.longest <= longestAllowed) continue;
    ++slow;
    std::printf("%s takes %.1f ms\n", path.c_str(), figures.longest * 1e3);
  }
  std::printf("%zu windows open once: %zu with a frame over %.0f ms; textures take %zu MB at the most\n",
              windows, slow, longestAllowed * 1e3, all.memory >> 20);
}
