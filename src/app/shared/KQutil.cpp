/*
 * Builds node trees from layouts and gives windows their shared behaviour. `createSceneNode` makes
 * a tree and wires its controls, so that children are shown or hidden by name as a control is
 * pressed and let go. The opening and closing effects both run through `scaling`, and closing
 * first lays a shield over the window. The functions that move nodes go through
 * `shared_from_this`, so a node must already be owned by a shared pointer.
 */
#include "app/shared/KQutil.h"

#include <algorithm>
#include <memory>

#include "app/shared/Order.h"
#include "engine/Motion.h"
#include "engine/Stage.h"
#include "engine/nodes/Control.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Mask.h"
#include "engine/nodes/Panel.h"

namespace {

constexpr float openingTime = 0.18f, closingTime = 0.12f;  // seconds

// "Image_press", "Image_word_task_press" or "Image_fightPress", and one that has another name
bool isPressLook(const Node& node) {
  return node.name().ends_with("_press") || node.name().ends_with("Press") || node.name() == "Image_save_N";
}

// Shows the window at a part of `size`, around the display's middle, also where its root stands elsewhere.
auto scaling(Node& root, float size) {
  // The offset from the centre is taken once, when the effect is set up, and shrinks with the
  // scale. A root 100 units right of the middle is drawn 50 units right at part 0.5, and at part 1
  // it is back in its place.
  return [&root, size, place = root.position() - Stage::get().centre()](float part) {
    root.setScale(size * part);
    root.setPosition(Stage::get().centre() + place * part);  // the display may have changed
  };
}

void showHeld(Control& control) {
  for (const NodePtr& child : control.children()) {
    if (isPressLook(*child)) child->setVisible(control.pressed());
    if (child->name().ends_with("_normal")) child->setVisible(!control.pressed());
  }
}

// Goes through the whole tree, but wires only a control that has a press picture among its direct
// children. The call to `showHeld` at the end sets the look at rest, before any press.
void wireHeldLooks(Node& node) {
  for (const NodePtr& child : node.children()) wireHeldLooks(*child);
  if (std::none_of(node.children().begin(), node.children().end(),
                   [](const NodePtr& child) { return isPressLook(*child); })) {
    return;
  }
  auto* control = dynamic_cast<Control*>(&node);
  if (!control) return;
  control->onPressChange(showHeld);
  showHeld(*control);
  // The loop runs over a copy of the list, so it does not depend on what a new drawing order does
  // to the original.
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

void KQutil::clip(Node& picture, Node& shape) {
  if (!picture.parent()) return;  // a spare for one that the layout lacks
  Node& parent = *picture.parent();
  // This copy keeps the old order, since the list itself changes below. The mask goes in at the
  // end, and the siblings that followed the picture are added again after it: A, picture, shape, B
  // becomes A, mask, B.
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
  tween(root, openingTime, [show = scaling(root, 1)](float t) { show(easeOutBack(t)); });
}

void KQutil::windowEffCloseToRemove(Node& root, Node& window) {
  // The shield comes first, so that no tap reaches the window while it shrinks. The effect starts
  // from the root's present scale, so a window closed halfway through its opening does not jump to
  // full size.
  shield(window);
  tween(
      root, closingTime, [show = scaling(root, root.scale().x)](float t) { show(1 - t); },
      [&window] { window.removeFromParent(); });
}

Node& KQutil::shield(Node& window) {
  auto* shield = window.make<Panel>();
  shield->setName("shield");
  shield->setDrawingOrder(OrderMessage);
  shield->setSize(Stage::get().size());
  return *shield;
}
