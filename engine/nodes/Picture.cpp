#include "engine/nodes/Picture.h"

void Picture::setImage(Name image, Name sheet) {
  if (skin_.image() == image && skin_.sheet() == sheet) return;
  skin_ = Skin(image, sheet, multiplied_);
  changed = true;
}

Size Picture::size() const {
  return look_.size == Size{} && !skin_.empty() ? skin_.size() : look_.size;
}

bool Picture::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("image"): skin_ = Skin(attribute.kept(), skin_.sheet(), multiplied_); return true;
    case key("sheet"): skin_ = Skin(skin_.image(), attribute.kept(), multiplied_); return true;
    case key("insets"): insets_ = attribute.rect(); return true;
    case key("touch"): look_.touch = attribute.flag(); return true;
    case key("blend"):
      multiplied_ = attribute.oneOf({"770 771", "1 771"}) == 1;
      skin_ = Skin(skin_.image(), skin_.sheet(), multiplied_);
      return true;
    default: return Node::set(attribute);
  }
}

void Picture::drawSelf(Painter& painter, const Affine& place, Tint tint) {
  if (shown_ != skin_ && (shown_.empty() || skin_.ready(painter))) shown_ = skin_;
  shown_.draw(painter, box(), place, tint, &insets_, look_.flip);
}
