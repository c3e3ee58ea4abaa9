#include "engine/nodes/Meters.h"

#include <algorithm>

void AtlasLabel::setText(std::string_view text) {
  if (text_ == text) return;
  text_ = text;
  changed = true;
}

Size AtlasLabel::size() const {
  return {cell_.x * static_cast<float>(text_.size()), cell_.y};
}

bool AtlasLabel::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("text"): text_ = attribute.text(); return true;
    case key("image"): strip_ = Skin(attribute.kept()); return true;
    case key("cell"): cell_ = attribute.pair(); return true;
    case key("first"): first_ = attribute.text().empty() ? '.' : attribute.text()[0]; return true;
    default: return Node::set(attribute);
  }
}

void AtlasLabel::drawSelf(Painter& painter, const Affine& place, Tint tint) {
  if (strip_.empty() || text_.empty()) return;
  const Image& strip = strip_.get();
  float width = cell_.x / static_cast<float>(strip.width),
        height = cell_.y / static_cast<float>(strip.height);
  float x = 0;
  for (char c : text_) {
    float from = static_cast<float>(c - first_) * width;
    if (strip.missing) {
      painter.image(strip, {x, 0, cell_.x, cell_.y}, place, tint);
    } else if (c >= first_ && from + width <= 1.001f) {
      painter.part(strip, {from, 0, width, std::min(height, 1.0f)}, {x, 0, cell_.x, cell_.y}, place, tint);
    }
    x += cell_.x;
  }
}

void ProgressBar::setImage(std::string_view image) {
  if (skin_.image().str() == image) return;
  skin_ = Skin(Name(image));
  changed = true;
}

bool ProgressBar::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("image"): skin_ = Skin(attribute.kept()); return true;
    case key("percent"): percent_ = attribute.number(); return true;
    case key("direction"): fromRight_ = attribute.oneOf({"left", "right"}) == 1; return true;
    default: return Node::set(attribute);
  }
}

void ProgressBar::drawSelf(Painter& painter, const Affine& place, Tint tint) {
  float full = std::clamp(percent_ / 100, 0.0f, 1.0f);
  if (skin_.empty() || full == 0) return;
  float start = fromRight_ ? 1 - full : 0;
  Size size = look_.size;
  painter.part(skin_.get(), {start, 0, full, 1}, {start * size.width, 0, full * size.width, size.height},
               place, tint);
}

void Slider::touched(TouchPhase phase, Vec2 place) {
  if (phase == TouchPhase::Cancelled || look_.size.width <= 0) return;
  setPercent(std::clamp(place.x / look_.size.width, 0.0f, 1.0f) * 100);
  tap();
}

bool Slider::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("track"): track_ = Skin(attribute.kept()); return true;
    case key("progress"): progress_ = Skin(attribute.kept()); return true;
    case key("thumb"): thumb_ = Skin(attribute.kept()); return true;
    case key("percent"): percent_ = attribute.number(); return true;
    default: return Node::set(attribute);
  }
}

void Slider::drawSelf(Painter& painter, const Affine& place, Tint tint) {
  Size size = look_.size;
  float reached = std::clamp(percent_ / 100, 0.0f, 1.0f);
  track_.draw(painter, box(), place, tint);
  if (!progress_.empty()) {
    painter.part(progress_.get(), {0, 0, reached, 1}, {0, 0, reached * size.width, size.height}, place, tint);
  }
  if (thumb_.empty()) return;
  Size thumb = thumb_.size();
  Vec2 corner = {reached * size.width - thumb.width / 2, (size.height - thumb.height) / 2};
  thumb_.draw(painter, {corner.x, corner.y, thumb.width, thumb.height}, place, tint);
}
