/*
 * Keeps the node's box and the box of its text in step, so that the text wraps to the size the
 * node has.
 */
#include "engine/nodes/Label.h"

#include <algorithm>

#include "engine/Resources.h"

Label::Label(std::string_view text, std::string_view font, float size) {
  TextStyle style;
  style.font = font;
  style.size = size;
  text_.setStyle(style);
  text_.setText(text);
}

Size Label::size() const {
  return boxed() ? look_.size : text_.layout().size;
}

void Label::setSize(Size size) {
  Node::setSize(size);
  text_.setBox(size);
}

float Label::growToText() {
  // Measures with the present width and a height of 0, so the old height has no say.
  Size wrapped = {look_.size.width, 0};
  float height = Resources::get().fonts.layout(text_.text(), text_.style(), &wrapped).size.height;
  setSize({look_.size.width, height});
  return height;
}

void Label::built() {
  // Drops the size from the layout, so that size() measures the text instead.
  if (!fixed_) setSize({});
}

bool Label::set(const Attribute& attribute) {
  if (attribute.key == key("text")) {
    text_.setText(attribute.text());
    return true;
  }
  if (attribute.key == key("fixed")) {
    fixed_ = attribute.flag();
    return true;
  }
  if (text_.set(attribute)) return true;
  if (!Node::set(attribute)) return false;
  // The attribute may have changed the node's size, which the text must learn.
  text_.setBox(look_.size);
  return true;
}
