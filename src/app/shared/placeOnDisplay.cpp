/*
 * Fits nodes to the display's width. The functions that move or shrink a piece start from
 * boundsOf, which gathers the boxes of the visible tree in the node's own space, and carry that
 * rectangle into the scene to compare it with the display. Measuring uses the current transforms,
 * so a piece must already stand in its place when keepInside or shrinkInside is called.
 */
#include "app/shared/placeOnDisplay.h"

#include <algorithm>

#include "engine/Stage.h"

namespace {

constexpr float widestPiece = 1.1f;  // of the display; what is wider is a background
constexpr Vec2 canvasCentre = {canvas.width / 2, canvas.height / 2};

// Screens on the canvas are scenes or have a node at its centre that holds nearly everything.
bool fillsCanvas(const Node& root) {
  return root.name() == "Scene" ||
         std::any_of(root.children().begin(), root.children().end(),
                     [](const NodePtr& child) { return child->position() == canvasCentre; });
}

// Both far edges are worked out first, as they need the old x and y.
void include(Rect& all, const Rect& more) {
  float right = std::max(all.x + all.width, more.x + more.width);
  float top = std::max(all.y + all.height, more.y + more.height);
  all.x = std::min(all.x, more.x);
  all.y = std::min(all.y, more.y);
  all.width = right - all.x;
  all.height = top - all.y;
}

void includeTree(Rect& all, const Node& node, const Affine& place) {
  Rect box = node.box();
  if (box.width > 0 && box.height > 0) include(all, place.around(box));
  // Children of a clipping node cannot show beyond its box, so they add nothing.
  if (node.clipsChildren()) return;
  Affine inner = place * Affine::shift(node.childOffset());
  for (const NodePtr& child : node.children()) {
    if (child->visible()) includeTree(all, *child, inner * child->placeInParent());
  }
}

}  // namespace

void placeOnDisplay(Node& root) {
  Vec2 centre = Stage::get().centre();
  // On a display 1400 wide a canvas screen starts at 700 - 600 = 100, leaving 100 free on both
  // sides.
  root.setPosition(fillsCanvas(root) ? centre - canvasCentre : centre);
  root.keepToEdges(Stage::get().size().width, canvas);
}

void keepInside(Node& piece) {
  const float display = Stage::get().size().width;
  const Rect shown = piece.placeInScene().around(boundsOf(piece));
  const float left = shown.x, right = display - shown.x - shown.width;  // what is free beside it
  const bool inside = left >= 0 && right >= 0, background = left <= 0 && right <= 0;
  if (shown.width > widestPiece * display || inside || background) return;
  // On a display of 1000, a piece 300 wide at -50 moves right by 50. One 1050 wide at -60 cannot
  // fit and moves by 35, so that 25 is cut off on both sides.
  const float shift = left + right < 0 ? (right - left) / 2 : left < 0 ? -left : right;
  const Affine around = piece.placeInScene() * piece.placeInParent().inverse();  // where its parent stands
  // The shift is in scene units and the position in the parent's, hence the division by the
  // parent's scale.
  piece.setPosition(piece.position() + Vec2{shift / around.a, 0});
}

void shrinkInside(Node& piece) {
  const float display = Stage::get().size().width;
  const Rect shown = piece.placeInScene().around(boundsOf(piece));
  // The larger overhang counts twice in the new scale, because shrinking takes equally from both
  // sides: width 300 with 30 cut off gives 0.8, so 240 remain.
  const float cut = std::max(-shown.x, shown.x + shown.width - display);
  if (shown.width <= widestPiece * display && cut > 0)
    piece.setScale(piece.scale().x * (1 - 2 * cut / shown.width));
}

void spanDisplay(Node& dialogue) {
  const float width = Stage::get().size().width;
  Node &band = dialogue.at("Image_baseMap_01"), &left = dialogue.at("Image_baseMap_02"),
       &right = dialogue.at("Image_baseMap_03");
  band.setSize({width, band.size().height});
  // Counted from the dialogue's middle: at width 1200 an end piece 200 wide stands 500 out and
  // reaches the edge at 600.
  const float end = (width - left.size().width) / 2;
  left.setPosition({-end, left.position().y});
  right.setPosition({end, right.position().y});
}

Rect boundsOf(const Node& node) {
  constexpr float far = 1e6f;
  // Starts inside out, so the first box replaces it entirely; a width still negative at the end
  // means that nothing shows.
  Rect all = {far, far, -2 * far, -2 * far};
  includeTree(all, node, {});
  return all.width < 0 ? Rect{} : all;
}
