/*
 * Shades the display except for one control, hands touches there on to it and moves to the next
 * step once it has been tapped. `follow` runs again and again and looks the control up each time,
 * so the opening keeps to a control that moves or is built anew. If the control stays away,
 * `findWay` picks another step. Each change of step goes through `reach`, which stores it, so a
 * later start resumes there.
 */
#include "app/Guide/Guide.h"

#include <algorithm>
#include <iterator>
#include <string>

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Settings.h"
#include "app/shared/Windows.h"
#include "config.h"
#include "engine/Stage.h"
#include "game/ConfigData.h"
#include "game/Summons.h"

namespace {

constexpr const char *progress = "guide", *over = "over";  // a setting and its last value
constexpr float patience = 1;                              // seconds that windows take to come and go
constexpr float shade = 120;                               // opacity
constexpr float margin = 6;                                // around the control
constexpr float frameSize = 150;                           // as built
constexpr Vec2 skipPlace = {90, 96};                       // from the display's upper right corner

// Searches depth first and skips hidden branches whole, so a control on a hidden page is not taken
// for a visible one of the same name.
Node* shownBelow(const Node& node, const std::string& name) {
  for (const NodePtr& child : node.children()) {
    if (!child->visible()) continue;
    if (child->name() == name) return child.get();
    if (Node* found = shownBelow(*child, name)) return found;
  }
  return nullptr;
}

bool isOpen(const Record& step) {
  const UILayer* window = topWindow();
  return window && window->name() == step.text("window");
}

// Null while the step's window is not the topmost one, or where the player would have to pay.
Node* controlOf(const Record& step) {
  // The name of the topmost window is checked first, so `topWindow` is not null in the search
  // below.
  if (!isOpen(step) || (step.has("free") && !Summons::isFree(Summons::One))) return nullptr;
  return shownBelow(*topWindow(), step.text("tap"));
}

// Upright. Turned controls stand like the blades of a fan, with their words at the outer ends.
Rect areaOf(const Node& control) {
  const Rect box = control.box();
  if (control.rotation() == Vec2{}) return control.placeInScene().around(box);
  const float side = std::min(box.width, box.height);
  // Takes a square at the upper end of the control's own box. For a box of 100 by 300 its centre
  // is (50, 250), which is then carried into the scene, and its side is 100.
  const Vec2 middle = control.placeInScene() * Vec2{box.width / 2, box.height - side / 2};
  return {middle.x - side / 2, middle.y - side / 2, side, side};
}

}  // namespace

// Lies over the control, hands touches on to it and tells when a tap has ended there.
class Guide::Opening : public Panel {
 public:
  void touched(TouchPhase phase, Vec2 place) override {
    // Holds the control through its own handler, which may close the window it belongs to.
    const NodePtr touched = control;
    if (!touched) return;
    // From this panel's coordinates through the scene's into the control's, which may be scaled or
    // turned.
    const Vec2 there = touched->placeInScene().inverse() * (placeInScene() * place);
    // Settled before the control gets the touch, as its handler may change its box or place. The
    // guide moves on only after the control has acted.
    const bool tapped = phase == TouchPhase::Ended && touched->box().contains(there);
    touched->touched(phase, there);
    if (tapped) onTapped();
  }

  NodePtr control;
  std::function<void()> onTapped;
};

bool Guide::isDue() {
  return use_guide && Settings::text(progress) != over && !ConfigData::table("guide").empty();
}

// `atoi` gives 0 for text without a leading number, so a device with nothing stored starts at step
// 1.
Guide::Guide() : step_(std::max(1, std::atoi(Settings::text(progress).c_str()))) {
  for (Panel*& panel : shades_) {
    panel = make<Panel>();
    panel->setFill({0, 0, 0}, shade);
  }
  opening_ = make<Opening>();
  opening_->setName("Panel_free");
  opening_->onTapped = [this] { reach(step_ + 1); };
  marks_ = KQutil::createSceneNode("exports/ExportNewHand");
  marks_.at("NewHandUI_baseMap_displayArea_1").setVisible(false);
  marks_.at("jinbi").setPosition({});  // around the control
  add(marks_.root);
  bubbles_ = {KQutil::createSceneNode("GeneralUIall/GeneralUIView_newHand_left"),
              KQutil::createSceneNode("GeneralUIall/GeneralUIView_newHand_right")};
  for (const Layout& bubble : bubbles_) add(bubble.root);
  skip_ = marks_.at("Image_button_skip").shared_from_this();
  // A child of the guide itself, because the marks' root follows the control while this button
  // keeps to the corner.
  add(skip_);
  skip_->onTap([this] { end(); });
  setVisible(false);
  animate([this](float seconds) {
    follow(seconds);
    return true;
  });
}

void Guide::follow(float seconds) {
  const Record& step = ConfigData::get("guide", step_);
  Node* control = controlOf(step);
  setVisible(control != nullptr);
  if (control) {
    astray_ = 0;
    opening_->control = control->shared_from_this();
    // A missing control in the right window starts the search at once. With another window on top,
    // or none, the seconds add up first, so that windows have time to change; only then is the
    // step given up.
    show(step, *control);
  } else if (isOpen(step) || (astray_ += seconds) > patience) {
    findWay();
  }
}

// The next step that shows or, where there is none, the last one before.
void Guide::findWay() {
  const ConfigData::Table& steps = ConfigData::table("guide");
  const auto now = steps.find(step_);
  const auto shows = [](const auto& step) { return controlOf(step.second) != nullptr; };
  // Looks ahead first, then back. From step 5, with 3 and 8 showing, it goes to 8; it would go to
  // 3 only if none from 5 on showed. If no step shows, the present one stays and the search is
  // repeated later.
  if (const auto next = std::find_if(now, steps.end(), shows); next != steps.end()) return reach(next->first);
  const auto before = std::find_if(std::reverse_iterator(now), steps.rend(), shows);
  if (before != steps.rend()) reach(before->first);
}

void Guide::show(const Record& step, const Node& control) {
  const Size display = Stage::get().size();
  Rect free = areaOf(control);
  free = {free.x - margin, free.y - margin, free.width + 2 * margin, free.height + 2 * margin};
  const float right = free.x + free.width, top = free.y + free.height;
  // Left and right take the full height, below and above just the width between them, so no shades
  // overlap and darken twice. On 960 by 640 with a gap of 100 by 60 at (400, 300), they are 400
  // and 460 wide, 300 and 280 high.
  const Rect around[] = {{0, 0, free.x, display.height},
                         {right, 0, display.width - right, display.height},
                         {free.x, 0, free.width, free.y},
                         {free.x, top, free.width, display.height - top}};
  for (size_t i = 0; i < shades_.size(); ++i) {
    shades_[i]->setPosition({around[i].x, around[i].y});
    // A gap that reaches past the display's edge would give a negative size.
    shades_[i]->setSize({std::max(0.0f, around[i].width), std::max(0.0f, around[i].height)});
  }
  opening_->setPosition({free.x, free.y});
  opening_->setSize({free.width, free.height});
  const Vec2 middle = {free.x + free.width / 2, free.y + free.height / 2};
  marks_.root->setPosition(middle);
  marks_.at("NewHandUI_baseMap_displayAreaFrame_2")
      .setScale(Vec2{free.width / frameSize, free.height / frameSize});
  marks_.at("jinbi").setVisible(step.has("coins"));

  // The bubble goes to the half of the display where the control is not.
  const bool left = middle.x > display.width / 2;
  bubbles_[0].root->setVisible(left);
  bubbles_[1].root->setVisible(!left);
  const Layout& bubble = bubbles_[left ? 0 : 1];
  const float height = step.has("coins") ? 180 : display.height / 2;  // clear of what has been won
  bubble.root->setPosition({display.width * (left ? 0.25f : 0.75f), height});
  fill(*bubble.root, "Text", step.text("text"));
  skip_->setPosition({display.width - skipPlace.x, display.height - skipPlace.y});
}

void Guide::reach(int step) {
  // A step without an "id" is taken as the end of the table, so a tap at the last step finishes
  // the guide.
  if (!ConfigData::get("guide", step).has("id")) return end();
  step_ = step;
  astray_ = 0;
  Settings::set(progress, std::to_string(step));
}

void Guide::end() {
  Settings::set(progress, over);
  removeFromParent();
}
