/*
 * Provides what windows share: building layouts with pressed looks, masking, opening and closing
 * effects, and fitting to the display. The fitting functions measure a piece with boundsOf, turn
 * that rectangle into scene coordinates and compare it with the display's width. Only the
 * horizontal direction is corrected.
 */
#include "app/KQutil.h"

#include <algorithm>
#include <memory>

#include "app/shared/Windows.h"
#include "engine/Motion.h"
#include "engine/Stage.h"
#include "engine/nodes/Control.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Mask.h"
#include "engine/nodes/Panel.h"

namespace {

constexpr float openingTime = 0.18f, closingTime = 0.12f;  // seconds
constexpr float widestPiece = 1.1f;                        // of the display; what is wider is a background
constexpr Vec2 canvasCentre = {Node::canvas.width / 2, Node::canvas.height / 2};

// Screens on the canvas are scenes or have a node at its centre that holds nearly everything.
bool fillsCanvas(const Node& root) {
  return root.name() == "Scene" ||
         std::any_of(root.children().begin(), root.children().end(),
                     [](const NodePtr& child) { return child->position() == canvasCentre; });
}

// Right and top are worked out before x and y move, because they depend on the old values. Spans 0
// to 10 and 5 to 15 give x = 0 and width = 15.
void include(Rect& all, const Rect& more) {
  float right = std::max(all.x + all.width, more.x + more.width);
  float top = std::max(all.y + all.height, more.y + more.height);
  all.x = std::min(all.x, more.x);
  all.y = std::min(all.y, more.y);
  all.width = right - all.x;
  all.height = top - all.y;
}

// place leads from the node's space to the space of the result. Hidden children are left out with
// all below them, but the starting node is measured whether visible or not. A clipping node counts
// with its own box, as its children cannot show beyond it.
void includeTree(Rect& all, const Node& node, const Affine& place) {
  Rect box = node.box();
  if (box.width > 0 && box.height > 0) include(all, place.around(box));
  if (node.clipsChildren()) return;
  Affine inner = place * Affine::shift(node.childOffset());
  for (const NodePtr& child : node.children()) {
    if (child->visible()) includeTree(all, *child, inner * child->placeInParent());
  }
}

// "Image_press", "Image_word_task_press" or "Image_fightPress", and one that has another name
bool isPressLook(const Node& node) {
  return node.name().ends_with("_press") || node.name().ends_with("Press") || node.name() == "Image_save_N";
}

void showHeld(Control& control) {
  for (const NodePtr& child : control.children()) {
    if (isPressLook(*child)) child->setVisible(control.pressed());
    if (child->name().ends_with("_normal")) child->setVisible(!control.pressed());
  }
}

void wireHeldLooks(Node& node) {
  for (const NodePtr& child : node.children()) wireHeldLooks(*child);
  if (std::none_of(node.children().begin(), node.children().end(),
                   [](const NodePtr& child) { return isPressLook(*child); })) {
    return;
  }
  auto* control = dynamic_cast<Control*>(&node);
  if (!control) return;
  // Only a control with a pressed look as a direct child gets this far. The extra call sets the
  // first state, since the handler runs only on a change.
  control->onPressChange(showHeld);
  showHeld(*control);
  // Goes through a copy, so a change to the list of children cannot disturb the loop.
  for (const NodePtr& child : std::vector<NodePtr>(node.children())) {
    if (dynamic_cast<Label*>(child.get())) child->setDrawingOrder(1);  // stays legible
  }
}

}  // namespace

Layout KQutil::createSceneNode(std::string_view path) {
  Layout layout = layoutTemplate(path)->create();
  wireHeldLooks(*layout.root);
  return layout;
}

Layout KQutil::createMap(Node& node) {
  return Layout(node.shared_from_this());
}

void KQutil::changeParent(Node& node, Node& parent) {
  parent.add(node.shared_from_this());
}

// Puts a mask with the picture inside at the end of the parent's children, then adds the siblings
// that followed the picture again to restore their order. From A, picture, shape, B come first A,
// B, mask and then A, mask, B. The list of siblings must be copied before the shape leaves.
void KQutil::clip(Node& picture, Node& shape) {
  if (!picture.parent()) return;  // a spare for one that the layout lacks
  Node& parent = *picture.parent();
  std::vector<NodePtr> siblings = parent.children();
  NodePtr stencil = shape.shared_from_this();
  stencil->removeFromParent();
  parent.add(std::make_shared<Mask>(stencil, 0.1f))->add(picture.shared_from_this());
  auto above = std::find_if(siblings.begin(), siblings.end(),
                            [&](const NodePtr& sibling) { return sibling.get() == &picture; });
  for (; above != siblings.end(); ++above) {
    if (*above != stencil && above->get() != &picture) parent.add(*above);
  }
}

void KQutil::windowShowEff(Node& root) {
  // easeOutBack runs a little past 1 before it settles, so the window briefly grows beyond its
  // size.
  tween(root, openingTime, [&root](float t) { root.setScale(easeOutBack(t)); });
}

void KQutil::windowEffCloseToRemove(Node& root, Node& window) {
  // Comes first, so that the window takes no taps while it shrinks.
  shield(window);
  tween(
      root, closingTime, [&root](float t) { root.setScale(1 - t); },
      [&window] { window.removeFromParent(); });
}

Node& KQutil::shield(Node& window) {
  auto* shield = window.make<Panel>();
  shield->setName("shield");
  shield->setDrawingOrder(OrderMessage);
  shield->setSize(Stage::get().size());
  return *shield;
}

void KQutil::placeOnDisplay(Node& root) {
  Vec2 centre = Stage::get().centre();
  // A full screen is moved by the difference of the centres: on a display 1600 wide, with the
  // canvas 1200 wide, by 800 - 600 = 200.
  root.setPosition(fillsCanvas(root) ? centre - canvasCentre : centre);
  root.keepToEdges(Stage::get().size().width);
}

void KQutil::keepInside(Node& piece) {
  const float display = Stage::get().size().width;
  const Rect shown = piece.placeInScene().around(boundsOf(piece));
  const float left = shown.x, right = display - shown.x - shown.width;  // what is free beside it
  const bool inside = left >= 0 && right >= 0, background = left <= 0 && right <= 0;
  if (shown.width > widestPiece * display || inside || background) return;
  // If the piece is wider than the display, it is centred; otherwise it moves just to the edge it
  // crosses. On a display of 1000, a piece from -50 to 250 moves by 50, one from 900 to 1100 by
  // -100.
  const float shift = left + right < 0 ? (right - left) / 2 : left < 0 ? -left : right;
  const Affine around = piece.placeInScene() * piece.placeInParent().inverse();  // where its parent stands
  // The shift is in scene units but the position in the parent's, hence the division by the
  // parent's horizontal scale: 50 becomes 100 under a scale of 0.5.
  piece.setPosition(piece.position() + Vec2{shift / around.a, 0});
}

void KQutil::shrinkInside(Node& piece) {
  const float display = Stage::get().size().width;
  const Rect shown = piece.placeInScene().around(boundsOf(piece));
  const float cut = std::max(-shown.x, shown.x + shown.width - display);
  if (shown.width <= widestPiece * display && cut > 0)
    piece.setScale(piece.scale().x * (1 - 2 * cut / shown.width));
}

Rect KQutil::boundsOf(const Node& node) {
  constexpr float far = 1e6f;
  // Starts inside out, with its left edge at far and its right edge at -far, so that the first box
  // replaces it entirely. If no box was added, the width is still negative and an empty rectangle
  // is returned.
  Rect all = {far, far, -2 * far, -2 * far};
  includeTree(all, node, {});
  return all.width < 0 ? Rect{} : all;
}
