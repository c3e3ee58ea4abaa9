/*
 * A control with a skin for each state and a title, whose tap can fall back to an action shared by
 * all buttons. Control tracks the finger and calls activate(), which chooses between the two.
 */
#pragma once

#include "engine/nodes/Control.h"
#include "engine/nodes/Skin.h"
#include "engine/nodes/Text.h"

class Button : public Control {
 public:
  // What a tap on any button does that has nothing to do yet.
  static void onIdleTap(std::function<void()> action) { idle_ = std::move(action); }

  void setImages(std::string_view normal, std::string_view pressed = "", std::string_view disabled = "");
  const std::string& title() const { return title_.text(); }
  void setTitle(std::string_view title) { title_.setText(title); }

  Size size() const override;
  bool set(const Attribute& attribute) override;

 protected:
  // The shared action runs if it is set and the button does not answer taps itself; otherwise the
  // tap takes its usual way.
  void activate() override { answersTap() || !idle_ ? tap() : idle_(); }
  NodePtr copy() const override { return std::make_shared<Button>(*this); }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  static inline std::function<void()> idle_;

  Skin normal_, pressedSkin_, disabled_;
  Rect insets_;
  Text title_;
};
