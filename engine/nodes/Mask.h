#pragma once

#include "engine/Node.h"

// Shows its children only where its stencil, which is not shown itself, is more opaque than the threshold.
class Mask : public Node {
 public:
  explicit Mask(NodePtr stencil, float alphaThreshold = 0.05f)
      : stencil_(std::move(stencil)), threshold_(alphaThreshold) {}

  Node& stencil() { return *stencil_; }

  bool hides(const Rect&, const Affine&) const override { return false; }
  void draw(Painter& painter, const Affine& parent, Tint tint) override {
    if (!visible() || children().empty()) return;
    Affine place = parent * placeInParent();
    painter.beginMask(MaskStep::Push, threshold_);
    stencil_->draw(painter, place, {});
    painter.endMask();
    drawChildren(painter, place, tint * Tint{1, 1, 1, opacity() / 255});
    painter.beginMask(MaskStep::Pop, threshold_);
    stencil_->draw(painter, place, {});
    painter.endMask();
  }

 protected:
  NodePtr copy() const override {
    auto copied = std::make_shared<Mask>(stencil_->copyTree(), threshold_);
    copied->look_ = look_;
    return copied;
  }

 private:
  NodePtr stencil_;
  float threshold_;
};
