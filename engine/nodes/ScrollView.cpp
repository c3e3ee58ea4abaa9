#include "engine/nodes/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/Clock.h"

namespace {

constexpr float friction = 4;    // part of its speed that a glide loses a second
constexpr float springing = 12;  // how fast an overdrawn view comes back
constexpr float slowest = 8;     // units a second at which a glide ends

}  // namespace

Size ScrollView::inner() const {
  return {std::max(inner_.width, look_.size.width), std::max(inner_.height, look_.size.height)};
}

void ScrollView::setInner(Size size) {
  resize(look_.size, size);
}

void ScrollView::setSize(Size size) {
  resize(size, inner());
}

void ScrollView::resize(Size view, Size innerArea) {
  float before = inner().height;
  look_.size = view;
  inner_ = innerArea;
  float up = inner().height - before;
  if (up != 0) {
    for (const NodePtr& child : children()) child->setPosition(child->position() + Vec2{0, up});
  }
  scrolled_ = std::clamp(scrolled_, 0.0f, length());
  changed = true;
}

float ScrollView::length() const {
  Size inner = this->inner();
  return horizontal_ ? inner.width - look_.size.width : inner.height - look_.size.height;
}

Vec2 ScrollView::childOffset() const {
  if (horizontal_) return {-scrolled_, look_.size.height - inner().height};
  return {0, look_.size.height - inner().height + scrolled_};
}

void ScrollView::scrollTo(float part) {
  scrolled_ = std::clamp(part, 0.0f, 1.0f) * length();
  velocity_ = 0;
  changed = true;
}

void ScrollView::scrollTo(const Node& child) {
  Vec2 place = child.position();
  float ahead =
      horizontal_ ? place.x - look_.size.width / 2 : inner().height - place.y - look_.size.height / 2;
  if (length() > 0) scrollTo(ahead / length());
}

void ScrollView::scrollBy(float distance) {
  velocity_ = 0;
  scrolled_ = std::clamp(scrolled_ + distance, 0.0f, length());
  changed = true;
}

bool ScrollView::scrollsFor(Vec2 drag) const {
  if (length() <= 0) return false;
  return horizontal_ ? std::abs(drag.x) > std::abs(drag.y) : std::abs(drag.y) > std::abs(drag.x);
}

void ScrollView::touched(TouchPhase phase, Vec2 place) {
  float grip = horizontal_ ? -place.x : place.y;
  double now = Clock::now();
  if (phase == TouchPhase::Began) {
    held_ = true;
    velocity_ = 0;
  } else if (phase == TouchPhase::Moved && held_) {
    float moved = grip - grip_;
    float end = length();
    if (!bounce_) moved = std::clamp(scrolled_ + moved, 0.0f, end) - scrolled_;
    bool beyond = scrolled_ + moved < 0 || scrolled_ + moved > end;
    scrolled_ += beyond ? moved / 2 : moved;
    auto passed = static_cast<float>(std::max(now - heldAt_, 0.001));
    velocity_ = velocity_ * 0.5f + moved / passed * 0.5f;
    changed = true;
  } else if (held_) {
    held_ = false;
    if (now - heldAt_ > 0.1) velocity_ = 0;  // the finger had come to rest
    glide();
    if (phase == TouchPhase::Ended) Node::touched(phase, place);
  }
  grip_ = grip;
  heldAt_ = now;
}

void ScrollView::glide() {
  if (gliding_) return;
  gliding_ = true;
  animate([this](float seconds) {
    if (held_) return gliding_ = false;
    float end = length(), aim = scrolled_ + velocity_ / friction;
    float rest = std::clamp(restingPlace(aim), 0.0f, end);
    bool pulled = scrolled_ < 0 || scrolled_ > end || rest != aim;
    if (pulled) {
      scrolled_ += (rest - scrolled_) * std::min(1.0f, springing * seconds);
      velocity_ *= std::max(0.0f, 1 - springing * seconds);
    } else {
      scrolled_ += velocity_ * seconds;
      velocity_ *= std::max(0.0f, 1 - friction * seconds);
    }
    if (!bounce_) scrolled_ = std::clamp(scrolled_, 0.0f, end);
    changed = true;
    if (std::abs(velocity_) > slowest || std::abs(rest - scrolled_) > 0.5f) return true;
    scrolled_ = rest;
    velocity_ = 0;
    return gliding_ = false;
  });
}

bool ScrollView::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("inner"): {
      Vec2 inner = attribute.pair();
      inner_ = {inner.x, inner.y};
      return true;
    }
    case key("direction"): horizontal_ = attribute.oneOf({"vertical", "horizontal"}) == 1; return true;
    case key("bounce"): bounce_ = attribute.flag(); return true;
    case key("clip"): clips_ = attribute.flag(); return true;
    default: return backdrop_.set(attribute) || Node::set(attribute);
  }
}

int PageView::page() const {
  return look_.size.width > 0 ? static_cast<int>(std::lround(scrolled_ / look_.size.width)) : 0;
}

void PageView::showPage(int page) {
  scrolled_ = std::clamp(static_cast<float>(page) * look_.size.width, 0.0f, length());
  changed = true;
}

void PageView::childrenChanged() {
  inner_ = {look_.size.width * static_cast<float>(children().size()), look_.size.height};
  float x = 0;
  for (const NodePtr& page : children()) {
    Size size = page->size();
    page->setPosition({x + page->anchor().x * size.width, page->anchor().y * size.height});
    x += look_.size.width;
  }
  scrolled_ = std::clamp(scrolled_, 0.0f, length());
}

float PageView::restingPlace(float place) const {
  float width = look_.size.width;
  if (width <= 0) return place;
  // A swipe turns one page at the most.
  float now = std::round(scrolled_ / width);
  return std::clamp(std::round(place / width), now - 1, now + 1) * width;
}

bool ListView::set(const Attribute& attribute) {
  if (attribute.key != key("gap")) return ScrollView::set(attribute);
  gap_ = attribute.number();
  return true;
}

void ListView::childrenChanged() {
  float height = 0;
  for (const NodePtr& item : children()) height += item->size().height + gap_;
  inner_.height = height - (children().empty() ? 0 : gap_);
  float y = inner().height;
  for (const NodePtr& item : children()) {
    Size size = item->size();
    y -= size.height;
    item->setPosition({(look_.size.width - size.width) / 2 + item->anchor().x * size.width,
                       y + item->anchor().y * size.height});
    y -= gap_;
  }
  scrolled_ = std::clamp(scrolled_, 0.0f, length());
}
