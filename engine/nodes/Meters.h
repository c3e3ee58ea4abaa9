#pragma once

#include "engine/Node.h"
#include "engine/nodes/Skin.h"

// A number written with the pictures of a strip, one cell a character from the first one on.
class AtlasLabel : public Node {
 public:
  const std::string& text() const { return text_; }
  void setText(std::string_view text);
  Size size() const override;
  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<AtlasLabel>(*this); }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  std::string text_;
  Skin strip_;
  Vec2 cell_{1, 1};
  char first_ = '.';
};

// A picture that shows as much of itself as its percentage says.
class ProgressBar : public Node {
 public:
  float percent() const { return percent_; }
  void setPercent(float percent) { change(percent_, percent); }
  void setImage(std::string_view image);
  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<ProgressBar>(*this); }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  Skin skin_;
  float percent_ = 100;
  bool fromRight_ = false;
};

// A bar with a thumb to drag.
class Slider : public Node {
 public:
  Slider() { look_.touch = true; }
  float percent() const { return percent_; }
  void setPercent(float percent) { change(percent_, percent); }
  void touched(TouchPhase phase, Vec2 place) override;  // a tap's action runs on every change
  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<Slider>(*this); }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  Skin track_, progress_, thumb_;
  float percent_ = 100;
};
