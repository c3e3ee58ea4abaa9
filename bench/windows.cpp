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
#include "game/Items.h"
#include "game/KqEventCenter.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/live.h"
#include "startup.h"

namespace {

constexpr float frameTime = 1 / 60.0f;    // seconds
constexpr int openingFrames = 18;         // windows have opened by then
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
  double refresh = 0;  // seconds of our own that the frame after a payment takes, or that at a full minute
  size_t drawCalls = 0;
  size_t memory = 0;  // bytes of textures

  void include(const Figures& more) {
    longest = std::max(longest, more.longest);
    refresh = std::max(refresh, more.refresh);
    memory = std::max(memory, more.memory);
  }
};

// Frames come in their time while pictures do beside them.
template <class Work>
void frame(Figures& figures, Work work) {
  const double begun = Clock::now(), start = processorSeconds();
  Stage& stage = Stage::get();
  work();
  stage.advance(frameTime);
  if (Node::changed) stage.compose();
  figures.longest = std::max(figures.longest, processorSeconds() - start);
  figures.memory = std::max(figures.memory, Resources::get().images.memory());
  if (Resources::get().images.loading())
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

void showChanges() {
  Game::live();
  KqEventCenter::tellChanges();
}

// What the city and the window over it cost when they show the game's data anew.
double refresh() {
  Figures figures;
  frame(figures, [] {
    RoleData::get().gain(Items::gold, -1);
    showChanges();
  });
  frame(figures, [] {
    ServerTime::setNow(ServerTime::now() + 60);
    showChanges();
  });
  return figures.longest;
}

Figures open(const std::string& path) {
  Figures figures;
  const double begun = Clock::now();
  std::shared_ptr<UILayer> window;
  frame(figures, [&] { openWindow(window = makeWindow(path)); });
  while (Stage::get().waiting()) frame(figures, [] {});
  figures.shown = Clock::now() - begun;
  for (int i = 0; i < openingFrames; ++i) frame(figures, [] {});
  figures.drawCalls = Stage::get().figures().batches;
  showChanges();  // whatever opening has brought
  figures.refresh = refresh();
  frame(figures, [&] { window->removeFromParent(); });
  return figures;
}

void print(const char* name, const Figures& first, const Figures& again) {
  std::printf(
      "%-42s %4.1f ms, after %3.0f ms   again %4.1f ms, after %3.0f ms   refresh %4.1f ms   %3zu draw "
      "calls\n",
      name, first.longest * 1e3, first.shown * 1e3, again.longest * 1e3, again.shown * 1e3,
      again.refresh * 1e3, again.drawCalls);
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
  std::printf(
      "%zu windows open once: %zu with a frame over %.0f ms; the longest refresh takes %.1f ms; "
      "textures take %zu MB at the most\n",
      windows, slow, longestAllowed * 1e3, all.refresh * 1e3, all.memory >> 20);
}
