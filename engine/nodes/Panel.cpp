#include "engine/nodes/Panel.h"

void Panel::setFill(Colour colour, float opacity) {
  backdrop_.filled = true;
  backdrop_.from = backdrop_.to = colour;
  backdrop_.opacity = opacity;
  changed = true;
}

bool Panel::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("clip"): clips_ = attribute.flag(); return true;
    case key("touch"): look_.touch = attribute.flag(); return true;
    default: return backdrop_.set(attribute) || Node::set(attribute);
  }
}
