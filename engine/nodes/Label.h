#pragma once

#include "engine/Node.h"
#include "engine/nodes/Text.h"

// A text. It takes the size of its text unless it is given a box, to which it wraps.
class Label : public Node {
 public:
  Label() = default;
  Label(std::string_view text, std::string_view font, float size);

  const std::string& text() const { return text_.text(); }
  void setText(std::string_view text) { text_.setText(text); }
  void setInk(Colour ink) { text_.setInk(ink); }
  void setOutline(Colour colour, float width) { text_.setOutline(colour, width); }
  const TextStyle& style() const { return text_.style(); }
  void setStyle(const TextStyle& style) { text_.setStyle(style); }
  // Keeps the box's width and gives it the height that its text takes; answers that height.
  float growToText();

  bool boxed() const { return look_.size.width != 0 && look_.size.height != 0; }
  Size size() const override;
  void setSize(Size size) override;
  bool set(const Attribute& attribute) override;
  void built() override;

 protected:
  NodePtr copy() const override { return std::make_shared<Label>(*this); }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override {
    text_.draw(painter, place, tint);
  }

 private:
  Text text_;
  bool fixed_ = true;  // a size in the layout is the box, not just what the text took when it was laid out
};
