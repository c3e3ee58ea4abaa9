/*
 * Runs a scene frame by frame: input from the window comes first, then a resting finger, scheduled
 * calls, animations and timelines, and last the drawing. compose paints the scene into next_ and
 * swaps it with list_, from which present and read draw. Node::changed asks for a new painting,
 * while lost_ has the result presented even if it looks the same. A touch belongs to the node in
 * touched_ until it ends, is cancelled or passes to a scroll area; held_ follows a long press
 * beside it. Resources must exist first, since the constructor already sets the fonts' scale.
 */
#include "engine/Stage.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/Clock.h"
#include "engine/Resources.h"
#include "engine/Scheduler.h"
#include "engine/Sound.h"
#include "engine/Timeline.h"
#include "engine/nodes/ScrollView.h"
#include "engine/nodes/TextInput.h"

namespace {

constexpr float dragStart = 10;        // design units a finger moves before a scroll area takes over
constexpr float holdTime = 0.4f;       // seconds a finger rests before it holds what lies under it
constexpr float wheelStep = 60;        // design units a line of the wheel scrolls
constexpr float longestFrame = 0.25f;  // seconds; a stall does not make everything jump
constexpr double loadingTime = 0.002;  // seconds of a frame for pictures that come

Vec2 inNode(const Node& node, Vec2 place) {
  return node.placeInScene().inverse() * place;
}

// The topmost node under the place for which `wanted` holds.
template <class Wanted>
Node* topmost(Node& node, Vec2 parentPlace, const Wanted& wanted) {
  // A scale of 0 has no inverse, which the next step needs.
  if (!node.visible() || node.opacity() <= 0 || node.scale().x == 0 || node.scale().y == 0) return nullptr;
  Vec2 place = node.placeInParent().inverse() * parentPlace;
  if (!node.clipsChildren() || node.box().contains(place)) {
    Vec2 inner = place - node.childOffset();
    // Later children are drawn over earlier ones, so the search runs from the end of the list, and
    // the node itself comes after its children.
    for (size_t i = node.children().size(); i-- > 0;) {
      if (Node* found = topmost(*node.children()[i], inner, wanted)) return found;
    }
  }
  return wanted(node) && node.box().contains(place) ? &node : nullptr;
}

}  // namespace

Stage::Stage(Window& window, Graphics& graphics)
    : window_(window), graphics_(graphics), hidden_(!Window::displayPresent()), patient_(hidden_) {
  current_ = this;
  // An empty scene from the start keeps scene_ from being null, so the other methods do not check
  // it.
  show(std::make_shared<Node>());
  refit();
}

Stage::~Stage() {
  // The last scene exits while Stage::get() still works.
  show(std::make_shared<Node>());
  Node::releaseRemoved();
  current_ = nullptr;
}

void Stage::fit(Size design, Fit fit) {
  design_ = design;
  fit_ = fit;
  refit();
}

void Stage::refit() {
  // A window folded away has no size at all.
  auto width = static_cast<float>(std::max(window_.width(), 1));
  auto height = static_cast<float>(std::max(window_.height(), 1));
  float scale = height / design_.height;
  size_ = {width / scale, design_.height};
  if (fit_ == Fit::ShowAll) {
    scale = std::min(width / design_.width, height / design_.height);
    size_ = design_;
  }
  // With a design of 1024 x 640 in 1280 x 720 pixels the scale is 1.125. FixedHeight then shows
  // 1137.8 x 640 without a margin; ShowAll keeps 1024 x 640, which is 1152 pixels wide, and leaves
  // 64 on the left and right.
  toPixels_ = {scale, 0, 0, scale, (width - size_.width * scale) / 2, (height - size_.height * scale) / 2};
  Resources::get().fonts.setPixelScale(scale);
  Node::changed = lost_ = true;
}

// The scene must not be null. A finger still down is forgotten without a word to its node, and its
// moves are ignored until the next touch begins.
void Stage::show(NodePtr scene) {
  if (scene_) {
    scene_->tellExit();
    scene_->extra().shown = false;
  }
  endHold();
  touched_.reset();
  TextInput::blur();
  scene_ = std::move(scene);
  scene_->extra().shown = true;
  scene_->tellEnter();
  Node::changed = true;
}

bool Stage::frame(float seconds) {
  if (!advance(seconds)) return false;
  if (Node::changed) draw();
  return true;
}

bool Stage::advance(float seconds) {
  WindowEvents events;
  events.touch = [this](TouchPhase phase, Vec2 pixels) { touch(phase, toDesign(pixels)); };
  events.wheel = [this](Vec2 pixels, float lines) { wheel(toDesign(pixels), lines); };
  events.text = [](const std::string& text) {
    if (TextInput::focused()) TextInput::focused()->typed(text);
  };
  events.composing = [](const std::string& text) {
    if (TextInput::focused()) TextInput::focused()->composing(text);
  };
  events.key = [this](const std::string& name) { key(name); };
  events.exposed = [this] { Node::changed = lost_ = true; };
  events.focused = [](bool here) { Sound::get().setAway(!here); };
  events.resized = [this] {
    refit();
    if (resized_) resized_();
  };
  if (!window_.poll(events)) return false;
  followTextEntry();

  seconds = std::min(seconds, longestFrame);
  waitForHold(seconds);
  Scheduler::main().advance(seconds);
  Node::animateAll(seconds);
  Timeline::advanceAll(seconds);
  Node::releaseRemoved();
  return true;
}

void Stage::draw() {
  if (compose()) present();
}

void Stage::paint() {
  painter_.begin(next_, {static_cast<float>(window_.width()), static_cast<float>(window_.height())});
  painter_.clip({0, 0, size_.width, size_.height}, toPixels_);
  // What lies behind a window that hides the whole display needs no drawing.
  const std::vector<NodePtr>& windows = scene_->children();
  auto hides = [this](Node& window) {
    return window.extra().whole && window.hides({0, 0, size_.width, size_.height}, {});
  };
  // Ends one past the frontmost window that hides everything, or at 0 without one: if the second
  // of three hides, first is 2 and drawing begins at index 1.
  size_t first = windows.size();
  while (first > 0 && !hides(*windows[first - 1])) --first;
  if (first == 0) {
    scene_->draw(painter_, toPixels_, {});
  } else {
    for (size_t i = first - 1; i < windows.size(); ++i) windows[i]->drawWhole(painter_, toPixels_, {});
  }
  painter_.end();
}

bool Stage::compose() {
  // Cleared before painting, so that a change made while painting counts for the next frame.
  Node::changed = false;
  Images& images = Resources::get().images;
  const double end = patient_ ? std::numeric_limits<double>::max() : Clock::now() + loadingTime;
  paint();
  // A patient stage loads and repaints until load answers false; otherwise there is one round at
  // most.
  while (images.load(next_, end)) {
    paint();
    if (!patient_) break;
  }
  if (!next_.missing.empty()) Node::changed = true;

  const std::vector<NodePtr>& windows = scene_->children();
  auto standing = static_cast<size_t>(
      std::count_if(windows.begin(), windows.end(), [](const NodePtr& w) { return w->extra().whole; }));
  waiting_ = standing < windows.size() && !next_.missing.empty();
  // Leaves list_ and standing_ as they are, so the next frame compares with the same count: with 2
  // windows before and 1 now, the old picture stays while anything is missing.
  if (standing < standing_ && !next_.missing.empty()) return false;
  if (standing > standing_) paint();  // without what the new one hides
  standing_ = standing;
  // After the swap next_ holds the frame composed before, against which the new one is compared
  // below.
  std::swap(list_, next_);
  images.keepSince(list_.number);
  // What moves behind another window changes nothing that can be seen.
  return std::exchange(lost_, false) || !list_.looksLike(next_);
}

void Stage::present() {
  if (hidden_) return;  // nobody sees it, and the driver would keep all that it needs for it
  graphics_.draw(list_, window_.width(), window_.height());
  window_.present();
}

std::vector<uint8_t> Stage::read() {
  graphics_.draw(list_, window_.width(), window_.height());
  return graphics_.readFrame(window_.width(), window_.height());
}

Stage::Figures Stage::figures() const {
  auto count = [](const auto& self, const Node& node) -> size_t {
    size_t nodes = 1;
    for (const NodePtr& child : node.children()) nodes += self(self, *child);
    return nodes;
  };
  return {count(count, *scene_), list_.vertices.size() / 4, list_.batches.size()};
}

void Stage::followTextEntry() {
  TextInput* input = TextInput::focused();
  // The pointer is only compared, never followed. Going from one input to another starts text
  // entry anew without a stop between.
  if (input == typingInto_) return;
  if (input) {
    window_.startTextEntry((toPixels_ * input->placeInScene()).around(input->box()));
  } else {
    window_.stopTextEntry();
  }
  typingInto_ = input;
}

void Stage::waitForHold(float seconds) {
  // A rested_ of holdTime or more means that the time is up, so a hold cannot begin twice.
  if (!held_ || rested_ >= holdTime) return;
  rested_ += seconds;
  if (rested_ < holdTime) return;
  if (!held_->running()) return held_.reset();
  // The finger now holds, so the touched node is cancelled and does not hear when it is lifted.
  if (touched_) touched_->touched(TouchPhase::Cancelled, inNode(*touched_, began_));
  touched_.reset();
  auto action = held_->extra().hold;  // may end the scene that it belongs to
  action(true);
}

void Stage::endHold() {
  // Emptied before the action runs: that may show another scene, and show calls endHold again.
  NodePtr held = std::move(held_);
  held_.reset();
  if (!held || rested_ < holdTime) return;
  auto action = held->extra().hold;
  action(false);
}

void Stage::touch(TouchPhase phase, Vec2 place) {
  bool moved = std::hypot(place.x - began_.x, place.y - began_.y) >= dragStart;
  // Before 0.4 s of rest a move of 10 units or more gives the hold up; afterwards the finger may
  // wander, and any phase but Moved ends the hold.
  if (phase != TouchPhase::Moved || (moved && rested_ < holdTime)) endHold();
  if (phase == TouchPhase::Began) {
    if (waiting_) return;
    auto holds = [](const Node& node) { return node.extra_ && node.extra_->hold; };
    // A node that takes touches covers a hold beneath it, while one that merely holds lets the
    // touch through to what touchable finds.
    Node* top = topmost(*scene_, place, [&](const Node& node) { return node.takesTouch() || holds(node); });
    if (top && holds(*top)) held_ = top->shared_from_this();
    rested_ = 0;
    began_ = place;
    Node* found = touchable(place);
    if (TextInput::focused() && found != TextInput::focused()) TextInput::blur();
    if (!found) return;
    touched_ = found->shared_from_this();
    dragging_ = false;
    touched_->touched(phase, inNode(*touched_, place));
    return;
  }
  if (!touched_) return;
  if (!touched_->running()) phase = TouchPhase::Cancelled;  // its window has closed meanwhile
  if (phase == TouchPhase::Moved && !dragging_) {
    Vec2 drag = place - began_;
    if (moved) {
      for (Node* node = touched_.get(); node; node = node->parent()) {
        if (!node->scrollsFor(drag)) continue;
        dragging_ = true;
        if (node != touched_.get()) {
          touched_->touched(TouchPhase::Cancelled, inNode(*touched_, place));
          touched_ = node->shared_from_this();
          // Begins at the present place, not at began_, so the distance already dragged is not
          // part of the new touch.
          touched_->touched(TouchPhase::Began, inNode(*touched_, place));
        }
        break;
      }
    }
  }
  // The node may be taken away by what the touch does.
  NodePtr node = touched_;
  // A drag that ends is no tap, so the node hears Cancelled instead.
  if (phase == TouchPhase::Ended && dragging_) phase = TouchPhase::Cancelled;
  if (phase != TouchPhase::Moved) touched_.reset();
  node->touched(phase, inNode(*node, place));
}

Node* Stage::touchable(Vec2 place) const {
  return topmost(*scene_, place, [](const Node& node) { return node.takesTouch(); });
}

void Stage::key(const std::string& name) {
  if (TextInput::focused()) {
    TextInput::focused()->keyed(name);
  } else if (name == "Escape" && back_) {
    back_();
  }
}

void Stage::wheel(Vec2 place, float lines) {
  // Nodes that take touches count too, so that one lying over a list keeps the wheel from it.
  Node* found = topmost(*scene_, place, [](const Node& node) {
    return node.takesTouch() || node.scrollsFor({0, 1}) || node.scrollsFor({1, 0});
  });
  for (Node* node = found; node; node = node->parent()) {
    auto* view = dynamic_cast<ScrollView*>(node);
    if (!view || !(view->scrollsFor({0, 1}) || view->scrollsFor({1, 0}))) continue;
    // The sign turns round: 2 lines scroll by -120 units.
    view->scrollBy(-lines * wheelStep);
    return;
  }
}
