// Measures the main city at night, the heaviest screen that stands still, and a battle.

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "app/MyApp.h"
#include "app/Scenes.h"
#include "app/shared/Windows.h"
#include "bench/allocations.h"
#include "bench/processorSeconds.h"
#include "engine/Globals.h"
#include "game/ServerTime.h"
#include "game/luck.h"
#include "startup.h"

namespace {

constexpr float frameTime = 1 / 60.0f;  // seconds

// All of a frame but what the graphics driver does.
void measure(const char* name) {
  Stage& stage = Stage::get();
  for (int i = 0; i < 300; ++i) stage.frame(frameTime);  // the lists reach their size, and the fight begins
  constexpr int frames = 600;
  double fastest = 1, sum = 0;
  size_t allocated = 0, allocating = 0;
  for (int i = 0; i < frames; ++i) {
    const size_t before = allocations;
    const double start = processorSeconds();
    stage.advance(frameTime);
    stage.compose();
    const double taken = processorSeconds() - start;
    fastest = std::min(fastest, taken);
    sum += taken;
    allocated += allocations - before;
    allocating += allocations != before;
  }
  const Stage::Figures figures = stage.figures();
  std::printf("%s: %zu nodes, %zu quads, %zu draw calls\n", name, figures.nodes, figures.quads,
              figures.batches);
  std::printf("a frame takes %.3f ms of our own, %.3f at best; %zu allocations in %zu of %d frames\n",
              sum / frames * 1e3, fastest * 1e3, allocated, allocating, frames);
}

}  // namespace

int main() {
  startPackaged();
  setGlobal("FIGHT_LOG", 0.0);
  Options options;
  options.frames = 1;
  std::shared_ptr<MyApp> app = MyApp::create(options);
  ServerTime::setNow("2026-01-15 20:30");
  Stage::get().show(makeScene("MainUIView"));
  measure("the city");
  luck() = Random(1);  // the same battle each time
  openWindow(makeWindow("FightUIall/FightUIView 2"));
  measure("a battle");
}
