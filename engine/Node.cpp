/*
 * Keeps the tree of nodes and walks it to draw, animate, search and lay out. A parent owns its
 * children in drawing order, while a child knows its parent by a plain pointer. Nodes taken out
 * wait in a shared list until `releaseRemoved`, so that a handler can remove the node it runs on.
 * Nodes with steps stand in a second shared list, which `animateAll` goes through. Rarely needed
 * state lies in `Extra`, made on first use.
 */
#include "engine/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Log.h"
#include "engine/Timeline.h"

namespace {

constexpr float nearlyWhole = 0.95f;  // some backgrounds end a little below the canvas's edge

// Both lists are never destroyed: nodes that statics hold end after them.
std::vector<NodePtr>& removed() {
  static auto& nodes = *new std::vector<NodePtr>;
  return nodes;
}

// Nodes with steps to run each frame; one that is destroyed meanwhile leaves a gap.
std::vector<Node*>& animated() {
  static auto& nodes = *new std::vector<Node*>;
  return nodes;
}

}  // namespace

Node::~Node() {
  if (extra_ && !extra_->steps.empty()) {
    // Blanks the entry instead of erasing it, because `animateAll` may be going through the list
    // by index.
    std::replace(animated().begin(), animated().end(), this, static_cast<Node*>(nullptr));
  }
  // Somebody else may still hold a child, which must not point to a parent that is gone.
  for (const NodePtr& child : children_) child->parent_ = nullptr;
}

Node::Extra& Node::extra() {
  if (!extra_) extra_ = std::make_unique<Extra>();
  return *extra_;
}

void Node::releaseRemoved() {
  // Letting go of one node may take further ones out of their trees.
  std::vector<NodePtr> nodes;
  // The nodes end with this local list. What they let go of meanwhile lands in the emptied shared
  // one and waits for the next call.
  nodes.swap(removed());
}

// Over all others of its drawing order.
void Node::insert(NodePtr child) {
  auto place = children_.end();
  while (place != children_.begin() && (*(place - 1))->look_.order > child->look_.order) --place;
  // With orders 0, 1, 1, 2 a new 1 goes right before the 2, so the latest of equals is drawn on
  // top.
  children_.insert(place, std::move(child));
}

std::vector<NodePtr>::iterator Node::placeAmongSiblings() {
  return std::find_if(parent_->children_.begin(), parent_->children_.end(),
                      [this](const NodePtr& child) { return child.get() == this; });
}

Node* Node::add(NodePtr child) {
  child->removeFromParent();
  child->parent_ = this;
  // Taken before `child` is moved from.
  Node* added = child.get();
  insert(std::move(child));
  changed = true;
  childrenChanged();
  // Told last, so that handlers find the node in its place among its siblings.
  if (running()) added->tellEnter();
  return added;
}

void Node::removeFromParent() {
  if (!parent_) return;
  Node* parent = parent_;
  // Told while the node is still in the tree, so handlers can reach its parent.
  if (running()) tellExit();
  // An exit handler may have removed the node or put it elsewhere; taking it out again would hit
  // the wrong list.
  if (parent_ != parent) return;  // it has gone meanwhile
  auto place = placeAmongSiblings();
  // Keeps the node alive beyond this call, which may come from one of its own handlers.
  removed().push_back(std::move(*place));
  parent->children_.erase(place);
  parent_ = nullptr;
  changed = true;
  parent->childrenChanged();
}

void Node::removeChildren() {
  while (!children_.empty()) children_.back()->removeFromParent();
}

void Node::setDrawingOrder(int order) {
  // An unchanged order leaves the node where it is; a new one puts it over its equals. Neither
  // tells of an exit or enter.
  if (look_.order == order) return;
  look_.order = order;
  changed = true;
  if (!parent_) return;
  auto place = placeAmongSiblings();
  NodePtr self = std::move(*place);
  parent_->children_.erase(place);
  parent_->insert(std::move(self));
}

bool Node::running() const {
  // Only the topmost node counts, so a tree that hangs under nothing shown is not running.
  const Node* top = this;
  while (top->parent_) top = top->parent_;
  return top->extra_ && top->extra_->shown;
}

// Handlers may add and remove nodes, so both walk over a copy of the list.
void Node::tellEnter() {
  // Lets `drawWhole` wait for the pictures again each time the node enters.
  if (extra_) extra_->whole = false;
  std::vector<NodePtr> children = children_;  // what onEnter adds is told as it is added
  onEnter();
  for (const NodePtr& child : children) {
    // A handler of an earlier sibling may have taken this one away.
    if (child->parent_ == this) child->tellEnter();
  }
}

void Node::tellExit() {
  // Children are told before their parent, the reverse of entering.
  for (const NodePtr& child : std::vector<NodePtr>(children_)) {
    if (child->parent_ == this) child->tellExit();
  }
  onExit();
}

Node* Node::child(std::string_view name) const {
  for (const NodePtr& child : children_) {
    if (child->name() == name) return child.get();
  }
  return nullptr;
}

// Each part of a dotted path may lie at any depth below the one before: "a.b" finds some a, then b
// beneath it. An empty path is the node itself.
Node* Node::find(std::string_view path) {
  if (path.empty()) return this;
  const size_t dot = path.find('.');
  const std::string_view name = path.substr(0, dot);
  if (dot != path.npos) {
    Node* first = find(name);
    return first ? first->find(path.substr(dot + 1)) : nullptr;
  }
  if (extra_) {
    auto known = extra_->found.find(name);
    if (known != extra_->found.end()) return known->second.get();
  }
  // Goes level by level, so of several nodes with the name the nearest is found. Hits are
  // remembered, misses are not, since the node may still be added.
  std::vector<const Node*> level = {this}, next;
  while (!level.empty()) {
    next.clear();
    for (const Node* node : level) {
      for (const NodePtr& child : node->children_) {
        if (child->name() == name) {
          extra().found.emplace(name, child);
          return child.get();
        }
        next.push_back(child.get());
      }
    }
    level.swap(next);
  }
  return nullptr;
}

void Node::tellMissing(std::string_view path) const {
  logErrorOnce("No such node in " + name() + ": " + std::string(path));
}

Timeline& Node::animation() {
  std::shared_ptr<Timeline>& animation = extra().animation;
  if (!animation) animation = std::make_shared<Timeline>();
  return *animation;
}

void Node::setAnimation(std::shared_ptr<Timeline> animation) {
  extra().animation = std::move(animation);
}

void Node::setSize(Size size) {
  Size before = look_.size;
  if (size == before) return;
  look_.size = size;
  changed = true;
  Vec2 grown = {size.width - before.width, size.height - before.height};
  // `followEdges` measures inwards, so growth is negative: 20 wider moves a child at the end edge
  // by 20, a centred one by 10, and makes a stretched one 20 longer.
  for (const NodePtr& child : children_) child->followEdges({}, grown * -1);
}

// `start` and `end` say how far the parent's edges moved inwards. A stretched node takes up both
// in its length and shifts by its anchor, so that its two ends keep their distance to the edges.
void Node::followEdges(Vec2 start, Vec2 end) {
  Vec2 position = look_.position;
  Size size = look_.size;
  auto follow = [](Edge edge, bool stretches, float anchor, float start, float end, float& place,
                   float& length) {
    if (stretches) {
      length -= start + end;
      place += start * (1 - anchor) - end * anchor;
    } else if (edge != Edge::None) {
      place += edge == Edge::Start ? start : edge == Edge::End ? -end : (start - end) / 2;
    }
  };
  follow(look_.edgeX, look_.stretchX, look_.anchor.x, start.x, end.x, position.x, size.width);
  follow(look_.edgeY, look_.stretchY, look_.anchor.y, start.y, end.y, position.y, size.height);
  setPosition(position);
  // Goes through `setSize`, so that the node's own children follow in turn.
  if (size != look_.size) setSize(size);
}

void Node::keepToEdges(float width, Size canvas) {
  float made = look_.size.width > 0 ? look_.size.width : canvas.width;
  // Half of what is cut off falls on each side: a layout made 1920 wide and shown in 1600 hides
  // 160 left and right. A wider window makes it negative.
  for (const NodePtr& child : children_) child->keepToEdges((made - width) / 2, width / canvas.width, canvas);
}

void Node::keepToEdges(float hidden, float factor, Size canvas) {
  if (look_.stretchX || look_.edgeX == Edge::Start || look_.edgeX == Edge::End) {
    // Moves by the difference to the last call only, so it can run at every change of the window:
    // 160 after 100 moves by 60.
    float inwards = hidden - extra().hidden;
    extra().hidden = hidden;
    return followEdges({inwards, 0}, {inwards, 0});
  }
  // A leaf tied to no side may be a background. The factor is at least 1, so it never gets smaller
  // than it was made.
  if (children_.empty()) return widen(std::max(factor, 1.0f), canvas);
  if (clipsChildren()) factor = 1;  // what lies in a scroll area keeps its size
  // An enlarged parent already enlarges its children: a factor of 1.2 under a scale of 1.5 becomes
  // 0.8, which leaves them as they are.
  factor /= std::max(std::abs(look_.scale.x), 1.0f);
  for (const NodePtr& child : children_) child->keepToEdges(hidden, factor, canvas);
}

// Whole backgrounds grow evenly, bands only in width.
void Node::widen(float factor, Size canvas) {
  float before = extra_ ? extra_->widened : 1;
  if (factor == before) return;
  Vec2 size = {look_.size.width * look_.scale.x, look_.size.height * look_.scale.y};
  // Measured without the widening that is already in the scale; what was narrower than the canvas
  // is no background.
  if (std::abs(size.x) / before < canvas.width) return;
  extra().widened = factor;
  bool whole = std::abs(size.y) >= nearlyWhole * canvas.height;
  // The scale holds the old factor, so just the ratio is applied: from 1.1 to 1.21 is 1.1 more.
  float more = factor / before;
  // Keeps the middle in place: 1000 wide, anchored at 0 and grown by 1.2, it moves 100 to the
  // left.
  setPosition({look_.position.x + (look_.anchor.x - 0.5f) * size.x * (more - 1),
               look_.position.y + (whole ? (look_.anchor.y - 0.5f) * size.y * (more - 1) : 0)});
  setScale({look_.scale.x * more, look_.scale.y * (whole ? more : 1)});
}

void Node::onTap(std::function<void()> action) {
  setTouch(true);
  extra().tap = std::move(action);
}

void Node::tap() {
  if (!extra_ || !extra_->tap) return;
  if (everyTap_) everyTap_();
  auto action = extra_->tap;  // the action may replace itself
  action();
}

void Node::touched(TouchPhase phase, Vec2 place) {
  // A touch that ends outside the box is no tap.
  if (phase == TouchPhase::Ended && box().contains(place)) tap();
}

void Node::animate(std::function<bool(float)> step) {
  std::vector<std::function<bool(float)>>& steps = extra().steps;
  // Entered with its first step only, so that the node stands in the list once.
  if (steps.empty()) animated().push_back(this);
  steps.push_back(std::move(step));
}

void Node::animateAll(float seconds) {
  std::vector<Node*>& all = animated();
  // The count is taken beforehand, so nodes that begin to move meanwhile wait for the next frame.
  // Indexes are used because the list may grow.
  for (size_t i = 0, count = all.size(); i < count; ++i) {
    // A step may add further ones to its node, which run from the next frame on.
    for (size_t s = 0, steps = all[i] ? all[i]->extra_->steps.size() : 0; all[i] && s < steps; ++s) {
      std::function<bool(float)> step;
      // Taken out while it runs: it may add steps, which can move the list's storage, or end its
      // node, which would destroy it in the middle of its call.
      step.swap(all[i]->extra_->steps[s]);
      bool more = step(seconds);
      // A finished step is not put back, and its empty slot is cleared below.
      if (more && all[i]) step.swap(all[i]->extra_->steps[s]);
    }
    if (all[i]) {
      std::erase_if(all[i]->extra_->steps, [](const auto& step) { return !step; });
      if (all[i]->extra_->steps.empty()) all[i] = nullptr;
    }
  }
  // Gaps go only after the loop, as closing them earlier would shift the indexes.
  std::erase(all, nullptr);
}

Rect Node::box() const {
  Size size = this->size();
  return {0, 0, size.width, size.height};
}

Affine Node::placeInParent() const {
  const Look& l = look_;
  // The position is where the anchor lies until the corner is worked out below.
  Affine place = {l.scale.x, 0, 0, l.scale.y, l.position.x, l.position.y};
  if (l.rotation.x != 0 || l.rotation.y != 0) {
    constexpr float radians = std::numbers::pi_v<float> / 180;
    // Degrees. Equal angles turn the node, unequal ones slant it.
    float x = -l.rotation.x * radians, y = -l.rotation.y * radians;
    place.a = std::cos(y) * l.scale.x;
    place.b = std::sin(y) * l.scale.x;
    place.c = -std::sin(x) * l.scale.y;
    place.d = std::cos(x) * l.scale.y;
  }
  Size size = this->size();
  if (size.width != 0 || size.height != 0) {
    // Moves the origin to the box's corner: 100 by 50, anchored in its middle at (200, 100),
    // starts at (150, 75).
    Vec2 corner = place * Vec2{-l.anchor.x * size.width, -l.anchor.y * size.height};
    place.x0 = corner.x;
    place.y0 = corner.y;
  }
  return place;
}

Affine Node::placeInScene() const {
  Affine place = placeInParent();
  for (const Node* node = parent_; node; node = node->parent_) {
    // The child offset applies between a parent and its children, so it stands between the two
    // places.
    place = node->placeInParent() * Affine::shift(node->childOffset()) * place;
  }
  return place;
}

// Answers true only if a single node covers the whole area; several that cover it together do not
// count. A turned or slanted node is passed over, as the box around it is larger than itself.
bool Node::hides(const Rect& area, const Affine& parent) const {
  if (!look_.visible || look_.opacity < 255) return false;
  Affine place = parent * placeInParent();
  if (opaque() && place.b == 0 && place.c == 0) {
    Rect box = place.around(this->box());
    if (box.x <= area.x && box.y <= area.y && box.x + box.width >= area.x + area.width &&
        box.y + box.height >= area.y + area.height)
      return true;
  }
  // Clipped children may show less than their boxes cover.
  if (clipsChildren()) return false;
  Affine inner = place * Affine::shift(childOffset());
  return std::any_of(children_.begin(), children_.end(),
                     [&](const NodePtr& child) { return child->hides(area, inner); });
}

void Node::draw(Painter& painter, const Affine& parent, Tint tint) {
  if (!look_.visible || look_.opacity <= 0) return;
  Affine place = parent * placeInParent();
  // Tints multiply down the tree: half opacity within half opacity gives a quarter.
  Tint own = tint * Tint{look_.colour.r / 255.0f, look_.colour.g / 255.0f, look_.colour.b / 255.0f,
                         std::min(look_.opacity, 255.0f) / 255};
  drawSelf(painter, place, own);
  drawChildren(painter, place, own);
}

void Node::drawChildren(Painter& painter, const Affine& place, Tint tint) {
  if (children_.empty()) return;
  Vec2 offset = childOffset();
  Affine inner = offset == Vec2{} ? place : place * Affine::shift(offset);
  // The direct children of a shown node are its windows.
  bool windows = extra_ && extra_->shown;
  auto drawAll = [&] {
    for (const NodePtr& child : children_) {
      windows ? child->drawWhole(painter, inner, tint) : child->draw(painter, inner, tint);
    }
  };
  if (!clipsChildren()) return drawAll();
  Rect before = painter.clip(box(), place);
  if (!painter.clippedAway()) drawAll();
  // Restores the outer clip even when nothing was drawn.
  painter.unclip(before);
}

// A window does not show itself before it has all its pictures.
void Node::drawWhole(Painter& painter, const Affine& parent, Tint tint) {
  size_t before = painter.mark(), missing = painter.missing();
  // Drawn even while incomplete, so that the painter counts what is missing; that drawing is then
  // taken back. Once whole, a window stays so until it enters again, even if a picture goes
  // missing.
  draw(painter, parent, tint);
  bool& whole = extra().whole;
  whole = whole || painter.missing() == missing;
  if (!whole) painter.goBack(before);
}

// Writes the values straight into the look, so a width set here moves no children, unlike
// `setSize`. An unknown name answers false and leaves the error to the caller.
bool Node::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("name"): look_.name = attribute.kept(); return true;
    case key("x"): look_.position.x = attribute.number(); return true;
    case key("y"): look_.position.y = attribute.number(); return true;
    case key("width"): look_.size.width = attribute.number(); return true;
    case key("height"): look_.size.height = attribute.number(); return true;
    case key("tag"): look_.tag = attribute.whole(); return true;
    case key("scale"): look_.scale = attribute.pairOrOne(); return true;
    case key("rotation"): look_.rotation = attribute.pairOrOne(); return true;
    case key("anchor"): look_.anchor = attribute.pair(); return true;
    case key("opacity"): look_.opacity = attribute.number(); return true;
    case key("colour"): look_.colour = attribute.colour(); return true;
    case key("flip"): {
      int which = attribute.oneOf({"x", "y", "xy"});
      // "x" is 0 and flips only x, "y" is 1 and flips only y, "xy" is 2 and flips both.
      look_.flip = {which != 1, which != 0};
      return true;
    }
    case key("stretch"): {
      int which = attribute.oneOf({"width", "height", "both"});
      look_.stretchX = which != 1;
      look_.stretchY = which != 0;
      return true;
    }
    case key("edge"): {
      std::string_view words = attribute.text();
      while (!words.empty()) {
        size_t space = words.find(' ');
        Attribute word("edge", words.substr(0, space));
        // The first three words are for x, the others for y, and both groups map to the same
        // edges: "right top" gives 1 and 4, and both become 2.
        int which = word.oneOf({"left", "right", "centre", "bottom", "top", "middle"});
        (which < 3 ? look_.edgeX : look_.edgeY) = static_cast<Edge>(which % 3 + 1);
        words = space == std::string_view::npos ? "" : words.substr(space + 1);
      }
      return true;
    }
    default: return false;
  }
}

NodePtr Node::copy() const {
  // Must come without children, since `copyTree` adds the copies itself.
  return std::make_shared<Node>(*this);
}

NodePtr Node::copyTree() const {
  NodePtr copied = copy();
  copied->children_.reserve(children_.size());
  for (const NodePtr& child : children_) {
    // Appended directly instead of through `add`: the order is right already, and no handler is to
    // be told.
    copied->children_.push_back(child->copyTree());
    copied->children_.back()->parent_ = copied.get();
  }
  if (extra_ && extra_->animation) {
    // Comes after the children, so that the timeline is copied for a complete tree.
    if (auto animation = extra_->animation->copyFor(*copied)) copied->setAnimation(std::move(animation));
  }
  return copied;
}
