/*
 * Builds the rows of scroll areas from a layout. In a plain list the sample rows are measured once
 * into a Pattern, which stays in the view's rowPattern because filling removes the samples; later
 * fillings read it from there. Rows are made and filled first, then measured, then placed, since
 * content can change their bounds. A PageView goes through growPages instead, which cuts its area
 * into equal cells.
 */
#include "app/shared/growList.h"

#include <algorithm>
#include <cmath>

#include "app/shared/KQutil.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/nodes/Label.h"

namespace {

constexpr float gap = 4;  // between rows whose layout does not say how far they stand apart

// A page holds as many rows side by side and below one another as fit.
void growPages(PageView& view, const std::string& layout, size_t count, float step,
               const std::function<void(Node&, size_t)>& fillRow) {
  Size size = view.size(), cell = {step, step};
  if (step == 0) {
    Rect bounds = boundsOf(*KQutil::createSceneNode(layout).root);
    cell = {bounds.width + gap, bounds.height + gap};
  }
  // At least one, so that a row larger than the view still gets a cell and the division below
  // never meets zero.
  size_t across = std::max(1, static_cast<int>(size.width / cell.width));
  size_t down = std::max(1, static_cast<int>(size.height / cell.height));
  // Spreads the spare room over the cells: a width of 500 with cells of 120 holds 4, which become
  // 125 wide.
  cell = {size.width / static_cast<float>(across), size.height / static_cast<float>(down)};
  // Remembered before the pages go, to return to it at the end.
  const int page = view.page();
  view.removeChildren();
  for (size_t i = 0; i < count;) {
    auto page = std::make_shared<Node>();
    page->setSize(size);
    // Only this loop moves `i` on; the outer one starts a new page whenever the cells are used up.
    for (size_t place = 0; place < across * down && i < count; ++place, ++i) {
      NodePtr row = KQutil::createSceneNode(layout).root;
      // Cells fill from left to right, then downwards: with 4 across, place 5 is the second column
      // of the second line.
      row->setPosition({cell.width * (static_cast<float>(place % across) + 0.5f),
                        size.height - cell.height * (static_cast<float>(place / across) + 0.5f)});
      page->add(row);
      fillRow(*row, i);
    }
    view.add(page);
  }
  // With fewer pages than before, the last one shows; the inner max keeps the range valid when
  // there are none.
  view.showPage(std::clamp(page, 0, std::max(0, view.pages() - 1)));
}

// Where the rows of a list stand, counted from the top left corner of its inner area.
struct Pattern {
  std::vector<float> line;  // the places side by side; none when unknown
  float first = 0;          // of the first line, along the list; 0 when unknown
  float step = 0;           // from line to line; 0 when unknown
  Vec2 scale = {1, 1};
  std::vector<std::string> names;  // of the first rows
};

Pattern patternOf(const std::vector<NodePtr>& samples, bool across, float top) {
  // Distance in the direction of scrolling: from the left in a horizontal list, from the top
  // downwards in a vertical one.
  auto along = [&](const NodePtr& row) { return across ? row->position().x : top - row->position().y; };
  Pattern pattern;
  if (samples.empty()) return pattern;
  pattern.first = along(samples[0]);
  pattern.scale = samples[0]->scale();
  for (const NodePtr& row : samples) {
    pattern.names.push_back(row->name());
    // Samples less than 4 units from the first along the list count as its line.
    if (std::abs(along(row) - pattern.first) >= 4) continue;
    pattern.line.push_back(across ? top - row->position().y : row->position().x);
  }
  // Relies on samples listed line by line: at depths 50, 50 and 150 two stand side by side and the
  // third gives a step of 100.
  size_t next = pattern.line.size();
  if (next < samples.size()) pattern.step = std::abs(along(samples[next]) - pattern.first);
  return pattern;
}

// As many side by side as fit.
std::vector<float> fillLine(float room, float rowSize) {
  std::vector<float> line;
  // Room 500 and rows of 120 give 4 places, at 62.5, 187.5, 312.5 and 437.5. At least one place
  // comes out, which growList needs to divide by.
  float count = std::max(1.0f, std::floor(room / std::max(rowSize, 1.0f)));
  for (float i = 0; i < count; ++i) line.push_back(room * (i + 0.5f) / count);
  return line;
}

}  // namespace

void growList(ScrollView& view, const std::string& layout, size_t count, float step,
              const std::function<void(Node&, size_t)>& fillRow) {
  if (auto* pages = dynamic_cast<PageView*>(&view)) return growPages(*pages, layout, count, step, fillRow);
  const Size inner = view.inner();
  const bool across = view.horizontal();
  if (!view.rowPattern.has_value()) view.rowPattern = patternOf(view.children(), across, inner.height);
  Pattern pattern = std::any_cast<Pattern>(view.rowPattern);

  std::vector<NodePtr> rows;
  for (size_t i = 0; i < count; ++i) {
    rows.push_back(KQutil::createSceneNode(layout).root);
    rows[i]->setScale(pattern.scale);
    if (i < pattern.names.size()) rows[i]->setName(pattern.names[i]);
    fillRow(*rows[i], i);
  }
  // The first row, once filled, stands for the size of all.
  const Rect bounds = rows.empty() ? Rect{} : boundsOf(*rows[0]);  // without what it hides
  std::vector<float>& line = pattern.line;
  if (line.empty())
    line = across ? fillLine(std::min(inner.height, view.size().height), bounds.height)
                  : fillLine(inner.width, bounds.width);
  const Vec2 scale = pattern.scale;
  // As built, the first rows of some lists lie outside their view.
  const float whole = across ? -bounds.x * scale.x : (bounds.y + bounds.height) * scale.y;
  const float half = (across ? bounds.width * scale.x : bounds.height * scale.y) / 2;
  // `whole` is the nearest place at which the first row shows entirely. For a centred row 100 high
  // it is 50, and half is 50: a sample at 10 keeps its place, one at -5 moves to 50.
  const float start = pattern.first < whole - half || pattern.first == 0 ? whole : pattern.first;
  if (step == 0) step = pattern.step;
  if (step == 0) step = 2 * half + gap;

  // Rounds up: 7 rows at 3 to a line take 3 lines.
  size_t lines = (count + line.size() - 1) / line.size();
  // `start` is the middle of the first line, so the end lies half a step past the last one: 50 +
  // 100 * 2.5 = 300 for three lines.
  float end = start + step * (static_cast<float>(lines) - 0.5f);
  view.removeChildren();
  view.setInner(across ? Size{end, inner.height} : Size{inner.width, end});
  // Read back from the view, not taken from `end`, so that rows hang from the top of the area it
  // really has.
  const float top = view.inner().height;
  for (size_t i = 0; i < count; ++i) {
    float along = start + step * static_cast<float>(i / line.size()), beside = line[i % line.size()];
    rows[i]->setPosition(across ? Vec2{along, top - beside} : Vec2{beside, top - along});
    view.add(rows[i]);
  }
}

// Clears the samples as well, so growList has to have read its pattern from them before this is
// called.
void sayEmpty(ScrollView& view, const std::string& text) {
  auto page = std::make_shared<Node>();
  page->setAnchor({0, 0});
  page->setSize(view.size());
  auto label = std::make_shared<Label>(text, "SIMHEI.TTF", 22.0f);
  label->setAnchor({0.5f, 0.5f});
  label->setPosition({view.size().width / 2, view.size().height / 2});
  page->add(label);
  view.removeChildren();
  view.setInner(view.size());
  view.add(page);
}
