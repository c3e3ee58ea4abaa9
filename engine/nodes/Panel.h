#pragma once

#include "engine/Node.h"
#include "engine/nodes/Skin.h"

// A box with a background of its own that keeps touches from what lies behind it.
class Panel : public Node {
 public:
  Panel() {
    look_.anchor = {0, 0};
    look_.touch = true;
  }

  void setFill(Colour colour, float opacity);
  bool filled() const { return backdrop_.filled; }
  bool clipsChildren() const override { return clips_; }
  void setClips(bool clips) { change(clips_, clips); }
  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<Panel>(*this); }
  bool opaque() const override { return backdrop_.filled && backdrop_.opacity >= 255; }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override {
    backdrop_.draw(painter, look_.size, place, tint);
  }

 private:
  Backdrop backdrop_;
  bool clips_ = false;
};
