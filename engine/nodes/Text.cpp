#include "engine/nodes/Text.h"

#include "engine/Node.h"
#include "engine/Resources.h"

void Text::setText(std::string_view text) {
  if (text_ == text) return;
  text_ = text;
  layout_.reset();
  Node::changed = true;
}

void Text::setStyle(const TextStyle& style) {
  if (style_ == style) return;
  style_ = style;
  layout_.reset();
  Node::changed = true;
}

void Text::setInk(Colour ink) {
  ink_ = ink;
  Node::changed = true;
}

void Text::setOutline(Colour colour, float width) {
  outlineColour_ = colour;
  TextStyle style = style_;
  style.outline = width;
  setStyle(style);
  Node::changed = true;
}

void Text::setBox(Size size) {
  if (box_ == size) return;
  box_ = size;
  layout_.reset();
  Node::changed = true;
}

const TextLayout& Text::layout() const {
  Fonts& fonts = Resources::get().fonts;
  if (!layout_ || age_ != fonts.age()) {
    bool boxed = box_.width != 0 || box_.height != 0;
    layout_ = std::make_shared<TextLayout>(fonts.layout(text_, style_, boxed ? &box_ : nullptr));
    age_ = fonts.age();
  }
  return *layout_;
}

void Text::draw(Painter& painter, const Affine& place, Tint tint) const {
  if (text_.empty()) return;
  const TextLayout& layout = this->layout();
  auto write = [&](const std::vector<PlacedGlyph>& glyphs, const Affine& at, Tint colour) {
    for (const PlacedGlyph& glyph : glyphs) painter.image(glyph.image, glyph.box, at, colour);
  };
  if (shadowColour_.a != 0) {
    write(layout.glyphs, place * Affine::shift(shadowOffset_), tint * Tint::of(shadowColour_));
  }
  if (!layout.outlines.empty()) write(layout.outlines, place, tint * Tint::of(outlineColour_));
  write(layout.glyphs, place, tint * Tint::of(ink_));
}

bool Text::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("font"): style_.font = attribute.text(); return true;
    case key("size"): style_.size = attribute.number(); return true;
    case key("ink"): ink_ = attribute.colour(); return true;
    case key("align"):
      style_.align = static_cast<Align>(attribute.oneOf({"left", "centre", "right"}));
      return true;
    case key("valign"):
      style_.valign = static_cast<Align>(attribute.oneOf({"top", "centre", "bottom"}));
      return true;
    case key("outline"):
    case key("shadow"): {
      bool outline = attribute.key == key("outline");
      float v[6];
      attribute.numbers(v, outline ? 5 : 6, outline ? 5 : 6);
      Colour colour = Attribute::colourOf(v, v[3]);
      if (outline) {
        outlineColour_ = colour;
        style_.outline = v[4];
      } else {
        shadowColour_ = colour;
        shadowOffset_ = {v[4], v[5]};
      }
      return true;
    }
    default: return false;
  }
}
