#pragma once

#include <string_view>

#include "engine/Node.h"
#include "engine/nodes/Skin.h"

// A picture, drawn at the size of its box; without a box at its own size.
class Picture : public Node {
 public:
  Picture() = default;
  explicit Picture(std::string_view image) : skin_(Name(image)) {}

  void setImage(std::string_view image) { setImage(Name(image), {}); }
  void setImage(Name image, Name sheet);
  const std::string& image() const { return skin_.image().str(); }
  void setInsets(Rect insets) { change(insets_, insets); }

  Size size() const override;
  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<Picture>(*this); }
  bool opaque() const override { return shown_.opaque(); }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  Skin skin_;
  Skin shown_;  // the former one until a new one is loaded
  Rect insets_;
  bool multiplied_ = false;  // drawn as stored: its colours are multiplied by their alpha already
};
