/*
 * Plays the part of finger, key and eye for the client. A target is turned into a node by shown;
 * reach scrolls that node into view and makes sure that its window is not covered, and tap, type
 * and hold touch the place it gives back. What can be read is gathered by collect, which walks the
 * visible nodes in drawing order with their places on the display. Time moves in wait, which gives
 * the app its frames and the stopped Clock the same steps; start has to come before it, since it
 * creates the app.
 */
#include "tools/Tester.h"

#include <algorithm>
#include <charconv>
#include <functional>
#include <stdexcept>
#include <utility>

#include "app/shared/KQutil.h"
#include "app/shared/Settings.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/Clock.h"
#include "engine/Png.h"
#include "engine/Stage.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "engine/nodes/TextInput.h"

namespace {

constexpr float longestFrame = 0.25f;  // seconds, what the stage takes at once
constexpr float openingTime = 0.5f;    // windows open and close meanwhile

using Wanted = std::function<bool(const Node&)>;

// Goes from the last child to the first and asks children before their parent, the reverse of
// drawing order, so the first match is the one that lies on top. A hidden node takes its whole
// branch out of the search, and the starting node itself is not asked.
Node* topmost(const Node& node, const Wanted& wanted) {
  for (size_t i = node.children().size(); i-- > 0;) {
    Node& child = *node.children()[i];
    if (!child.visible()) continue;
    if (Node* found = topmost(child, wanted)) return found;
    if (wanted(child)) return &child;
  }
  return nullptr;
}

// The first of that name that shows, level by level.
Node* below(const Node& node, std::string_view name) {
  std::vector<Node*> level;
  auto addChildren = [&level](const Node& of) {
    for (const NodePtr& child : of.children()) {
      if (child->visible()) level.push_back(child.get());
    }
  };
  addChildren(node);
  // The list grows during the loop, hence the index: adding may move the elements. Children are
  // put behind all nodes of their parent's level, so a near node is found before a deeper one of
  // the same name.
  for (size_t i = 0; i < level.size(); ++i) {
    if (level[i]->name() == name) return level[i];
    addChildren(*level[i]);
  }
  return nullptr;
}

Node* step(const Node& node, std::string_view word) {
  size_t number = 0;
  const char* end = word.data() + word.size();
  // Only a word that is a number throughout counts children, from 1 and hidden ones included.
  // \"2\" is the second child, \"2x\" a name, and 0 or a number past the last child gives null.
  if (std::from_chars(word.data(), end, number).ptr != end) return below(node, word);
  return number >= 1 && number <= node.children().size() ? node.children()[number - 1].get() : nullptr;
}

std::string textOf(const Node& node) {
  if (auto* label = dynamic_cast<const Label*>(&node)) return label->text();
  if (auto* button = dynamic_cast<const Button*>(&node)) return button->title();
  if (auto* digits = dynamic_cast<const AtlasLabel*>(&node)) return digits->text();
  if (auto* input = dynamic_cast<const TextInput*>(&node)) return input->shownText();
  return "";
}

bool overlap(const Rect& a, const Rect& b) {
  // Boxes that merely share an edge do not overlap: on a display 1138 wide, one that begins at x =
  // 1138 is outside.
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

bool covers(const Rect& a, const Rect& b) {
  return a.x <= b.x && a.y <= b.y && a.x + a.width >= b.x + b.width && a.y + a.height >= b.y + b.height;
}

// Answers whether a picture among the nodes hides the whole display.
bool collect(const Node& node, const Affine& parent, bool scrolls, std::vector<Tester::Reading>& found) {
  if (!node.visible() || node.opacity() <= 0 || node.scale().x == 0 || node.scale().y == 0) return false;
  const Size size = Stage::get().size();
  const Rect display = {0, 0, size.width, size.height};
  Affine place = parent * node.placeInParent();
  Rect box = place.around(node.box());
  // Only a picture at full opacity counts, since others may let something shine through.
  bool hides = node.opacity() >= 255 && dynamic_cast<const Picture*>(&node) && covers(box, display);
  if (std::string text = textOf(node); !text.empty() && (scrolls || overlap(box, display)))
    found.push_back({&node, std::move(text)});
  // A clipping node off the display cannot show its children either, so the branch is left out.
  // Within a scroll area it is kept, because scrolling may bring it in.
  if (node.clipsChildren() && !scrolls && !overlap(box, display)) return hides;
  // Set after the node's own tests: it loosens them for what lies in the scroll area, not for the
  // area itself.
  scrolls = scrolls || dynamic_cast<const ScrollView*>(&node);
  Affine inner = place * Affine::shift(node.childOffset());
  // |= does not stop at the first true, as || would, so the texts of all children are gathered
  // even after one has hidden the display.
  for (const NodePtr& child : node.children()) hides |= collect(*child, inner, scrolls, found);
  return hides;
}

// Climbs to the ancestor right below the scene, which is the window the node belongs to. The scene
// itself is given back as it is.
const Node* windowOf(const Node* node) {
  while (node->parent() && node->parent()->parent()) node = node->parent();
  return node;
}

}  // namespace

Tester::Tester() {
  Clock::stop();
}

Tester::~Tester() {
  // Left to the member's own destruction, this would come after Clock::run; so the client is let
  // go while time still stands.
  app.reset();
  Clock::run();
}

void Tester::start(const std::string& scene, int width, int height) {
  Options options;
  width_ = options.width = width;
  height_ = options.height = height;
  options.frames = 1;
  app = MyApp::create(options);
  // Comes before the scene is entered, because the setting is meant for the next scene that looks
  // at it.
  guide(false);
  enterScene(scene);
}

void Tester::guide(bool on) {
  Settings::set("guide", on ? "" : "over");
}

void Tester::wait(float seconds) {
  // Longer waits are cut into frames: 0.6 seconds become 0.25, 0.25 and 0.1. Zero or less gives no
  // frame at all.
  for (; seconds > 0; seconds -= longestFrame) {
    float frame = std::min(seconds, longestFrame);
    // The Clock moves first, so that the frame already runs at the new time.
    Clock::move(frame);
    open = app->frame(frame);
  }
}

bool Tester::waitFor(const std::string& target, float seconds) {
  // Looks before it waits, so a target that already shows is found even with 0 seconds. After that
  // it looks once each quarter of a second, 120 times in 30 seconds.
  for (; !shown(target); seconds -= longestFrame) {
    if (seconds <= 0) return false;
    wait(longestFrame);
  }
  // The node may show while its window is still opening.
  wait(openingTime);
  return true;
}

Node* Tester::shown(const std::string& target) {
  const Node& scene = Stage::get().scene();
  if (target.starts_with('"')) {
    std::string text = target.substr(1, target.size() - 2);
    // A text that fits exactly wins over one that only contains the words, even where the latter
    // lies on top: \"Buy\" finds the button Buy before a label Buy more.
    Node* exact = topmost(scene, [&](const Node& node) { return textOf(node) == text; });
    if (exact) return exact;
    return topmost(scene, [&](const Node& node) { return textOf(node).find(text) != std::string::npos; });
  }
  size_t dot = target.find('.');
  const std::string name = target.substr(0, dot);
  Node* node = topmost(scene, [&](const Node& node) { return node.name() == name; });
  while (node && dot != std::string::npos) {
    size_t next = target.find('.', dot + 1);
    // For \"LIST.2.Button_buy\" the dots are at 4 and 6, which gives the word \"2\" and then
    // \"Button_buy\". At the last word next is npos, the length becomes huge, and substr takes
    // what is left.
    node = step(*node, std::string_view(target).substr(dot + 1, next - dot - 1));
    dot = next;
  }
  return node;
}

std::vector<Tester::Reading> Tester::texts(const Node& below) {
  std::vector<Reading> found;
  const Node* parent = below.parent();
  // collect wants the place in which the node's parent puts its children, with the offset by which
  // they are scrolled. A node without a parent starts from the identity.
  Affine place = parent ? parent->placeInScene() * Affine::shift(parent->childOffset()) : Affine();
  collect(below, place, false, found);
  return found;
}

std::vector<Tester::Reading> Tester::texts() {
  std::vector<Reading> found;
  for (const NodePtr& window : Stage::get().scene().children()) {
    size_t before = found.size();
    bool hides = collect(*window, {}, false, found);
    // Windows come from the lowest to the topmost. One that hides the display drops what was read
    // in those below it and keeps its own: with 5 readings before and 4 of its own, the first 5
    // go.
    if (hides) found.erase(found.begin(), found.begin() + static_cast<std::ptrdiff_t>(before));
  }
  return found;
}

bool Tester::reads(const std::string& text, const std::vector<Reading>& among) {
  return std::any_of(among.begin(), among.end(),
                     [&](const Reading& reading) { return reading.text.find(text) != std::string::npos; });
}

Vec2 Tester::middle(const Node& node) {
  // A node without a width has no middle to speak of, so the bounds that boundsOf finds stand in
  // for its box.
  Rect box = node.size().width > 0 ? node.box() : boundsOf(node);
  return node.placeInScene() * Vec2{box.x + box.width / 2, box.y + box.height / 2};
}

void Tester::bringIntoView(const Node& node) {
  for (Node* above = node.parent(); above; above = above->parent()) {
    auto* view = dynamic_cast<ScrollView*>(above);
    if (!view) continue;
    // Goes from the innermost view outwards and measures anew each time, since scrolling one view
    // has moved the node for the next.
    Vec2 place = view->placeInScene().inverse() * middle(node);
    if (view->box().contains(place)) continue;
    if (auto* pages = dynamic_cast<PageView*>(view)) {
      // The offset makes the place count from the first page: with pages 400 wide, an offset of
      // -400 and x = 600, (600 + 400) / 400 gives page 2, counted from 0.
      pages->showPage(static_cast<int>((place.x - pages->childOffset().x) / pages->size().width));
    } else {
      // Brings the node to the middle of the view. y grows upwards, so the difference is turned
      // round: in a view 300 high, y = -100 scrolls by 250.
      view->scrollBy(view->horizontal() ? place.x - view->size().width / 2
                                        : view->size().height / 2 - place.y);
    }
  }
}

void Tester::touch(Vec2 place) {
  Stage::get().touch(TouchPhase::Began, place);
  Stage::get().touch(TouchPhase::Ended, place);
}

void Tester::tap(Node* node, const std::string& name) {
  if (!node) throw std::runtime_error("there is no " + name);
  // Touches the node where it is, without the scrolling and the checks of reach.
  touch(middle(*node));
  wait(openingTime);
}

Vec2 Tester::reach(const std::string& target) {
  Node* node = shown(target);
  if (!node) throw std::runtime_error("there is no " + target);
  bringIntoView(*node);
  Vec2 place = middle(*node);
  Size display = Stage::get().size();
  if (!Rect{0, 0, display.width, display.height}.contains(place))
    throw std::runtime_error(target + " lies off the display");
  Node* touched = Stage::get().touchable(place);
  if (touched && touched->name() == "shield") {  // the window takes no taps yet, or none any more
    // After one frame the target is looked up again, because its node may be gone together with
    // the window; then the search above throws.
    wait(longestFrame);
    return reach(target);
  }
  // Windows are compared and not nodes: a touch on a label may well be taken by the button around
  // it. If nothing there takes touches, the place is accepted.
  if (touched && windowOf(touched) != windowOf(node)) {
    const std::string& cover = windowOf(touched)->name();
    throw std::runtime_error(target + " is covered by " + (cover.empty() ? "another window" : cover) +
                             "; \"back\" closes it");
  }
  return place;
}

void Tester::tap(const std::string& target) {
  touch(reach(target));
  wait(openingTime);
}

void Tester::type(const std::string& target, const std::string& text) {
  tap(target);
  // The tap above gives the input its focus; whatever else was tapped leaves none.
  TextInput* input = TextInput::focused();
  if (!input) throw std::runtime_error(target + " takes no text");
  input->typed(text);
  while (text.empty() && !input->text().empty()) input->keyed("Backspace");
  wait(longestFrame);
}

void Tester::hold(const std::string& target, float seconds) {
  // The place is kept because release has to end the touch where it began. There is one finger, so
  // release comes before the next hold, as follow in the script sees to.
  finger_ = reach(target);
  Stage::get().touch(TouchPhase::Began, *finger_);
  wait(seconds);
}

void Tester::release() {
  if (!finger_) return;
  // exchange clears the finger while handing over its place, so a second release does nothing.
  Stage::get().touch(TouchPhase::Ended, *std::exchange(finger_, {}));
  wait(openingTime);
}

void Tester::drag(Vec2 from, Vec2 by) {
  constexpr int steps = 12;
  constexpr float frame = 1 / 60.0f;
  Stage::get().touch(TouchPhase::Began, from);
  // Twelve moves, a sixtieth of a second apart, make a drag of 0.2 seconds. Each gets a frame of
  // its own, so the client sees a movement and not a jump; for 120 units it goes 10 at a time.
  for (int i = 1; i <= steps; ++i) {
    wait(frame);
    Stage::get().touch(TouchPhase::Moved, from + by * (static_cast<float>(i) / steps));
  }
  Stage::get().touch(TouchPhase::Ended, from + by);
  wait(1);  // it glides on
}

void Tester::back() {
  Stage::get().key("Escape");
  wait(openingTime);
}

void Tester::picture(const std::string& file) const {
  // Painted now, without a frame, so the picture shows the present state and no time passes. The
  // size written below is the one given to start.
  Stage::get().draw();
  std::vector<uint8_t> pixels = Stage::get().read();
  if (!writePng(file, width_, height_, pixels.data())) throw std::runtime_error("cannot write " + file);
}
