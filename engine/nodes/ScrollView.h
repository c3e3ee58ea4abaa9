#pragma once

#include <any>

#include "engine/Node.h"
#include "engine/nodes/Skin.h"

// A view on a larger inner area that holds the children; a finger drags it, and it glides on and bounces
// back.
class ScrollView : public Node {
 public:
  ScrollView() {
    look_.anchor = {0, 0};
    look_.touch = true;
  }

  bool horizontal() const { return horizontal_; }
  void setHorizontal(bool horizontal) { horizontal_ = horizontal; }
  Size inner() const;
  // Keeps the children at their distance from the top of the inner area, and from its left.
  void setInner(Size inner);
  void setSize(Size size) override;
  void setBounce(bool bounce) { bounce_ = bounce; }
  void setClips(bool clips) { change(clips_, clips); }
  // How far the view has come: 0 at the top or left, 1 at the end.
  void scrollTo(float part);
  void scrollTo(const Node& child);  // to the middle, as far as it goes
  void scrollBy(float distance);     // positive towards the end
  // How the rows stand, for whoever fills the view again and again.
  std::any rowPattern;

  Vec2 childOffset() const override;
  bool clipsChildren() const override { return clips_; }
  bool scrollsFor(Vec2 drag) const override;
  void touched(TouchPhase phase, Vec2 place) override;
  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<ScrollView>(*this); }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override {
    backdrop_.draw(painter, look_.size, place, tint);
  }
  // Where a glide should end that would come to rest at `place`.
  virtual float restingPlace(float place) const { return place; }

  float length() const;  // the longest way to scroll
  float scrolled_ = 0;   // distance from the top or left
  bool horizontal_ = false;
  Size inner_;

 private:
  void resize(Size view, Size innerArea);
  void glide();

  Backdrop backdrop_;
  bool bounce_ = true;
  bool clips_ = true;
  bool held_ = false;
  bool gliding_ = false;
  float grip_ = 0;      // the finger's place when it was seen last
  float velocity_ = 0;  // units a second
  double heldAt_ = 0;
};

// Shows its children as pages, side by side, one at a time.
class PageView : public ScrollView {
 public:
  PageView() { horizontal_ = true; }
  int page() const;
  void showPage(int page);
  int pages() const { return static_cast<int>(children().size()); }

 protected:
  NodePtr copy() const override { return std::make_shared<PageView>(*this); }
  void childrenChanged() override;
  float restingPlace(float place) const override;
};

// Places its children one below the other, centred across.
class ListView : public ScrollView {
 public:
  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<ListView>(*this); }
  void childrenChanged() override;

 private:
  float gap_ = 0;
};
