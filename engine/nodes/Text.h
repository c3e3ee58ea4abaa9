#pragma once

#include <memory>
#include <string>

#include "engine/Attribute.h"
#include "engine/Fonts.h"
#include "engine/Painter.h"

// A styled text that is laid out when first drawn or measured and again after a change. Labels, buttons and
// text inputs write with it.
class Text {
 public:
  const std::string& text() const { return text_; }
  const TextStyle& style() const { return style_; }
  void setText(std::string_view text);
  void setStyle(const TextStyle& style);
  void setInk(Colour ink);
  void setOutline(Colour colour, float width);
  void setBox(Size size);  // wraps the text to the box; {0, 0} lets it take its own size

  const TextLayout& layout() const;
  void draw(Painter& painter, const Affine& place, Tint tint) const;

  // Takes font, size, ink, outline, shadow, align and valign.
  bool set(const Attribute& attribute);

 private:
  std::string text_;
  TextStyle style_;
  Colour ink_;
  Colour outlineColour_{0, 0, 0};
  Colour shadowColour_{0, 0, 0, 0};
  Vec2 shadowOffset_;
  Size box_;
  mutable std::shared_ptr<const TextLayout> layout_;
  mutable unsigned age_ = 0;  // of the letters with which it was laid out
};
