/*
 * Draws a button from a picture for its state with the title in the middle, and reads both from
 * layout attributes. A state without its own picture is shown by darkening the normal one, title
 * included.
 */
#include "engine/nodes/Button.h"

void Button::setImages(std::string_view normal, std::string_view pressed, std::string_view disabled) {
  normal_ = Skin(Name(normal));
  pressedSkin_ = Skin(Name(pressed));
  disabled_ = Skin(Name(disabled));
  changed = true;
}

Size Button::size() const {
  // A size of 0 by 0 counts as not given, and the normal picture then decides.
  return look_.size == Size{} && !normal_.empty() ? normal_.size() : look_.size;
}

bool Button::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("normal"): normal_ = Skin(attribute.kept()); return true;
    case key("pressed"): pressedSkin_ = Skin(attribute.kept()); return true;
    case key("disabled"): disabled_ = Skin(attribute.kept()); return true;
    case key("insets"): insets_ = attribute.rect(); return true;
    case key("title"): title_.setText(attribute.text()); return true;
    // The title's attributes are passed on under the names that Text knows.
    case key("title-font"): return title_.set({"font", attribute.text()});
    case key("title-size"): return title_.set({"size", attribute.text()});
    case key("title-ink"): return title_.set({"ink", attribute.text()});
    default: return Control::set(attribute);
  }
}

void Button::drawSelf(Painter& painter, const Affine& place, Tint tint) {
  const Skin* skin = &normal_;
  Tint light = tint;
  // Disabled goes before pressed. The light drops just where the picture is missing, to 0.5 or
  // 0.8.
  if (!enabled_) {
    if (disabled_.empty()) light = dimmed(tint, 0.5f);
    if (!disabled_.empty()) skin = &disabled_;
  } else if (pressed_) {
    if (pressedSkin_.empty()) light = dimmed(tint, 0.8f);
    if (!pressedSkin_.empty()) skin = &pressedSkin_;
  }
  // Until the state's picture is ready the normal one takes its place, at full light.
  if (skin != &normal_ && !skin->ready(painter)) skin = &normal_;
  Rect box = this->box();
  skin->draw(painter, box, place, light, &insets_, look_.flip);
  if (title_.text().empty()) return;
  Size text = title_.layout().size;
  // In a box 200 wide, a text of 80 starts at 60. A wider text starts below 0 and sticks out
  // equally on both sides.
  Vec2 corner = {(box.width - text.width) / 2, (box.height - text.height) / 2};
  title_.draw(painter, place * Affine::shift(corner), light);
}
