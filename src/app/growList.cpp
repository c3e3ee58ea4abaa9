#include "app/growList.h"

#include <algorithm>
#include <cmath>

#include "app/KQutil.h"

namespace {

constexpr float gap = 4;  // between rows whose layout does not say how far they stand apart

// A page holds as many rows side by side and below one another as fit.
void growPages(PageView& view, const std::string& layout, size_t count, float step,
               const std::function<void(Node&, size_t)>& fillRow) {
  Size size = view.size(), cell = {step, step};
  if (step == 0) {
    Rect bounds = KQutil::boundsOf(*KQutil::createSceneNode(layout).root);
    cell = {bounds.width + gap, bounds.height + gap};
  }
  size_t across = std::max(1, static_cast<int>(size.width / cell.width));
  size_t down = std::max(1, static_cast<int>(size.height / cell.height));
  cell = {size.width / static_cast<float>(across), size.height / static_cast<float>(down)};
  view.removeChildren();
  for (size_t i = 0; i < count;) {
    auto page = std::make_shared<Node>();
    page->setSize(size);
    for (size_t place = 0; place < across * down && i < count; ++place, ++i) {
      NodePtr row = KQutil::createSceneNode(layout).root;
      row->setPosition({cell.width * (static_cast<float>(place % across) + 0.5f),
                        size.height - cell.height * (static_cast<float>(place / across) + 0.5f)});
      page->add(row);
      fillRow(*row, i);
    }
    view.add(page);
  }
  view.showPage(0);
}

// Where the rows of a list stand, counted from the top left corner of its inner area.
struct Pattern {
  std::vector<float> line;  // the places side by side
  float first = 0;          // of the first line, along the list
  float step = 0;           // from line to line; 0 when unknown
};

Pattern patternOf(const std::vector<NodePtr>& samples, bool across, float top) {
  auto along = [&](const NodePtr& row) { return across ? row->position().x : top - row->position().y; };
  Pattern pattern;
  pattern.first = along(samples[0]);
  for (const NodePtr& row : samples) {
    if (std::abs(along(row) - pattern.first) >= 4) continue;
    pattern.line.push_back(across ? top - row->position().y : row->position().x);
  }
  size_t next = pattern.line.size();
  if (next < samples.size()) pattern.step = std::abs(along(samples[next]) - pattern.first);
  return pattern;
}

// As many side by side as fit.
Pattern fillLine(float room, float rowSize) {
  Pattern pattern;
  float count = std::max(1.0f, std::floor(room / std::max(rowSize, 1.0f)));
  for (float i = 0; i < count; ++i) pattern.line.push_back(room * (i + 0.5f) / count);
  return pattern;
}

}  // namespace

void growList(ScrollView& view, const std::string& layout, size_t count, float step,
              const std::function<void(Node&, size_t)>& fillRow) {
  if (auto* pages = dynamic_cast<PageView*>(&view)) return growPages(*pages, layout, count, step, fillRow);
  std::vector<NodePtr> samples = view.children();
  Size inner = view.inner();
  bool across = view.horizontal();
  Layout first = KQutil::createSceneNode(layout);
  Rect bounds = KQutil::boundsOf(*first.root);
  Vec2 scale = samples.empty() ? Vec2{1, 1} : samples[0]->scale();

  Pattern pattern = !samples.empty() ? patternOf(samples, across, inner.height)
                    : across         ? fillLine(std::min(inner.height, view.size().height), bounds.height)
                                     : fillLine(inner.width, bounds.width);
  const std::vector<float>& line = pattern.line;
  // As built, the first rows of some lists are cut off.
  float start = std::max(pattern.first, across ? -bounds.x * scale.x : (bounds.y + bounds.height) * scale.y);
  if (step == 0) step = pattern.step;
  if (step == 0) step = (across ? bounds.width * scale.x : bounds.height * scale.y) + gap;

  size_t lines = (count + line.size() - 1) / line.size();
  float end = start + step * (static_cast<float>(lines) - 0.5f);
  view.removeChildren();
  view.setInner(across ? Size{end, inner.height} : Size{inner.width, end});
  inner = view.inner();
  for (size_t i = 0; i < count; ++i) {
    NodePtr row = i == 0 ? first.root : KQutil::createSceneNode(layout).root;
    float along = start + step * static_cast<float>(i / line.size()), beside = line[i % line.size()];
    row->setPosition(across ? Vec2{along, inner.height - beside} : Vec2{beside, inner.height - along});
    row->setScale(scale);
    if (i < samples.size()) row->setName(samples[i]->name());
    view.add(row);
    fillRow(*row, i);
  }
  view.scrollTo(0);
}
