#pragma once

#include "engine/nodes/Control.h"
#include "engine/nodes/Skin.h"
#include "engine/nodes/Text.h"

class Button : public Control {
 public:
  void setImages(std::string_view normal, std::string_view pressed = "", std::string_view disabled = "");
  const std::string& title() const { return title_.text(); }
  void setTitle(std::string_view title) { title_.setText(title); }

  Size size() const override;
  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<Button>(*this); }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  Skin normal_, pressedSkin_, disabled_;
  Rect insets_;
  Text title_;
};
