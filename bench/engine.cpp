// Measures the way of a screen from its file's text to the display. Every figure is the best of many rounds.

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string>

#include "bench/allocations.h"
#include "bench/processorSeconds.h"
#include "engine/Clock.h"
#include "engine/FileUtils.h"
#include "engine/Graphics.h"
#include "engine/Layout.h"
#include "engine/Resources.h"
#include "engine/Stage.h"
#include "engine/Window.h"
#include "engine/nodes/Particles.h"

namespace {

size_t countNodes(const Node& node) {
  size_t nodes = 1;
  for (const NodePtr& child : node.children()) nodes += countNodes(*child);
  return nodes;
}

// Seconds that one call takes.
template <class Call>
double best(int rounds, int calls, Call call, double (*clock)() = processorSeconds) {
  // Each round is averaged over its calls and the smallest average wins, so a round that was held
  // up does not spoil the figure. The start value only has to exceed a real round.
  double fastest = 1e9;
  for (int round = 0; round < rounds; ++round) {
    double start = clock();
    for (int i = 0; i < calls; ++i) call(i);
    fastest = std::min(fastest, (clock() - start) / calls);
  }
  return fastest;
}

LayoutTemplate::Ptr parse(const std::string& text) {
  pugi::xml_document document;
  document.load_buffer(text.data(), text.size());
  return LayoutTemplate::read(document.document_element(), layoutTemplate);
}

void measureBuilding(const char* path) {
  const std::string text = readFile(std::string(path) + ".xml").value();
  LayoutTemplate::Ptr kept = parse(text);
  auto nodes = static_cast<double>(countNodes(*kept->create().root));
  constexpr int calls = 100;
  std::vector<Layout> built(calls);  // so that taking trees down does not count
  double fromText = 1e9, fromTemplate = 1e9;
  // The two ways take turns within each round, so that both meet the same conditions; best
  // therefore runs one round of 100 calls at a time and the minimum is kept here.
  for (int round = 0; round < 30; ++round) {
    fromText = std::min(fromText, best(1, calls, [&](int i) { built[i] = parse(text)->create(); }));
    // Emptied outside the measured time: otherwise the next assignments would destroy the old
    // trees while the clock runs.
    std::fill(built.begin(), built.end(), Layout());
    fromTemplate = std::min(fromTemplate, best(1, calls, [&](int i) { built[i] = kept->create(); }));
    std::fill(built.begin(), built.end(), Layout());
  }
  std::printf("%-36s %4.0f nodes   from text %5.0f ns a node   from the template %4.0f ns a node\n", path,
              nodes, fromText / nodes * 1e9, fromTemplate / nodes * 1e9);
}

// Particles change every frame.
void hideParticles(Node& node) {
  if (dynamic_cast<Particles*>(&node)) node.setVisible(false);
  for (const NodePtr& child : node.children()) hideParticles(*child);
}

void measureFrames(Stage& stage, const char* path) {
  auto scene = std::make_shared<Node>();
  Layout layout = layoutTemplate(path)->create();
  scene->add(layout.root);
  bool piece = layout.root->name() == "Node";  // pieces lie around their origin, screens on a canvas
  layout.root->setPosition(stage.centre() - (piece ? Vec2{} : Vec2{600, 320}));
  hideParticles(*scene);
  stage.show(scene);
  // These two go unmeasured, so what only the first frames do stays out of the figures; a step of
  // 0 lets no time pass.
  stage.frame(0);
  stage.frame(0);

  // The count covers all 20 * 100 = 2000 frames, whereas the one for the full walk below covers a
  // single walk.
  size_t before = allocations;
  double unchanged = best(20, 100, [&](int) { stage.frame(0); });
  size_t allocated = allocations - before;

  Painter painter;
  DrawList list;
  double walk = best(20, 100, [&](int) {
    painter.begin(list, stage.size());
    scene->draw(painter, {}, {});
  });
  // Counted apart, after 2000 walks have already gone through the same painter and list.
  before = allocations;
  painter.begin(list, stage.size());
  scene->draw(painter, {}, {});
  size_t allocatedWalking = allocations - before;
  // Waiting for the driver uses no processor time of this thread, so the clock here is Clock::now.
  double drawn = best(
      5, 5, [&](int) { stage.read(); }, Clock::now);

  Stage::Figures figures = stage.figures();
  std::printf(
      "%-36s %4zu nodes   unchanged frame %.2f µs, %zu allocations   full walk %.1f µs, %zu allocations\n",
      path, figures.nodes, unchanged * 1e6, allocated, walk * 1e6, allocatedWalking);
  std::printf("%-36s %4zu quads   %zu draw calls   drawn and read back by the driver in %.1f ms\n", "",
              figures.quads, figures.batches, drawn * 1e3);
}

void measureLookup() {
  Layout layout = layoutTemplate("MainUIView")->create();
  const std::string name = layout.root->children().back()->name();
  // The first search happens before counting starts, so the 200000 that follow are for a name
  // already found.
  layout.at(name);
  size_t before = allocations;
  double hit = best(20, 10000, [&](int) {
    if (!layout[name]) std::abort();
  });
  std::printf("a name found before                  %.0f ns, %zu allocations\n", hit * 1e9,
              allocations - before);
}

// From the process's start until it has drawn one frame and ended.
void measureStart(const std::string& client) {
  std::string command = client + " --frames 1 --writable /tmp/client-benchmark >/dev/null 2>&1";
  // One failed run marks the whole figure as FAILED. The call of system stands before "&& good",
  // so later runs still start after a failure.
  bool good = true;
  // The client is another process, whose work processorSeconds would not see, hence Clock::now.
  double start = best(
      5, 1, [&](int) { good = std::system(command.c_str()) == 0 && good; }, Clock::now);
  std::printf("client: start, first frame and end   %s%.0f ms\n", good ? "" : "FAILED ", start * 1e3);
}

}  // namespace

int main(int, char** words) {
  addSearchPath("res/");
  addSearchPath("res/screens");
  constexpr const char* layouts[] = {"GeneralUIall/GeneralUIView_bg_night", "MainUIView",
                                     "FightUIall/FightUIView"};

  Window window("", 1138, 640, true);
  Graphics graphics;
  Resources resources(&graphics);
  Stage stage(window, graphics);
  for (const char* layout : layouts) measureBuilding(layout);
  for (const char* layout : layouts) measureFrames(stage, layout);
  measureLookup();
  // The client is sought beside this program: "build/engine" gives "build/client". Without a slash
  // rfind gives npos, npos + 1 is 0, and plain "client" is left for the shell to find.
  const std::string self = words[0];
  measureStart(self.substr(0, self.rfind('/') + 1) + "client");
}
