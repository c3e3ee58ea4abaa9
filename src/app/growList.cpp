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

  // Places count from the top left corner of the inner area. `line` runs along a line of rows, `way` along
  // the list.
  std::vector<float> line;
  float way = 0;
  if (samples.empty()) {
    // As many side by side as fit.
    float room = across ? std::min(inner.height, view.size().height) : inner.width;
    float fit = std::max(1.0f, std::floor(room / (across ? bounds.height : bounds.width)));
    for (float i = 0; i < fit; ++i) line.push_back(room * (i + 0.5f) / fit);
  } else {
    Vec2 start = samples[0]->position();
    way = across ? start.x : inner.height - start.y;
    for (const NodePtr& sample : samples) {
      Vec2 place = sample->position();
      float along = across ? place.x : inner.height - place.y;
      if (std::abs(along - way) < 4) line.push_back(across ? inner.height - place.y : place.x);
    }
    if (step == 0 && samples.size() > line.size()) {
      Vec2 next = samples[line.size()]->position();
      step = std::abs(across ? next.x - start.x : start.y - next.y);
    }
  }
  // As built, the first rows of some lists are cut off.
  way = std::max(way, across ? -bounds.x * scale.x : (bounds.y + bounds.height) * scale.y);
  if (step == 0) step = (across ? bounds.width * scale.x : bounds.height * scale.y) + gap;

  size_t lines = (count + line.size() - 1) / line.size();
  float end = way + step * (static_cast<float>(lines) - 0.5f);
  view.removeChildren();
  view.setInner(across ? Size{end, inner.height} : Size{inner.width, end});
  inner = view.inner();
  for (size_t i = 0; i < count; ++i) {
    NodePtr row = i == 0 ? first.root : KQutil::createSceneNode(layout).root;
    float along = way + step * static_cast<float>(i / line.size()), beside = line[i % line.size()];
    row->setPosition(across ? Vec2{along, inner.height - beside} : Vec2{beside, inner.height - along});
    row->setScale(scale);
    if (i < samples.size()) row->setName(samples[i]->name());
    view.add(row);
    fillRow(*row, i);
  }
  view.scrollTo(0);
}
