#pragma once

#include "engine/nodes/Control.h"
#include "engine/nodes/Skin.h"

// A tap turns it on and off and then does what a tap does.
class CheckBox : public Control {
 public:
  bool selected() const { return selected_; }
  void setSelected(bool selected) { change(selected_, selected); }

  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<CheckBox>(*this); }
  void activate() override;
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  Skin back_, backSelected_, cross_, backDisabled_, crossDisabled_;
  bool selected_ = false;
};
