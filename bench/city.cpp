// Measures the main city at night, the heaviest screen that stands still.

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "app/MyApp.h"
#include "app/Scenes.h"
#include "bench/allocations.h"
#include "bench/processorSeconds.h"
#include "engine/Timeline.h"
#include "game/ServerTime.h"
#include "startup.h"

int main() {
  startPackaged();
  Options options;
  options.frames = 1;
  std::shared_ptr<MyApp> app = MyApp::create(options);
  ServerTime::setNow("2026-01-15 20:30");
  Stage& stage = Stage::get();
  stage.show(makeScene("MainUIView"));
  constexpr float frame = 1 / 60.0f;
  for (int i = 0; i < 120; ++i) stage.frame(frame);

  // All of a frame but what the graphics driver does.
  constexpr int frames = 600;
  Painter painter;
  DrawList list;
  double fastest = 1, sum = 0;
  size_t allocated = 0, allocating = 0;
  for (int i = 0; i < frames + 60; ++i) {
    size_t before = allocations;
    double start = processorSeconds();
    Node::animateAll(frame);
    Timeline::advanceAll(frame);
    painter.begin(list, stage.size());
    stage.scene().draw(painter, {}, {});
    double taken = processorSeconds() - start;
    if (i < 60) continue;  // the lists reach their size
    fastest = std::min(fastest, taken);
    sum += taken;
    allocated += allocations - before;
    allocating += allocations != before;
  }
  Stage::Figures figures = stage.figures();
  std::printf("%zu nodes, %zu quads, %zu draw calls\n", figures.nodes, figures.quads, figures.batches);
  std::printf("a frame takes %.3f ms of our own, %.3f at best\n", sum / frames * 1e3, fastest * 1e3);
  std::printf("%zu allocations in %zu of %d frames\n", allocated, allocating, frames);
}
