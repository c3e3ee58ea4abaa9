#pragma once

#include "engine/Node.h"

// What buttons and check boxes share: pressed while the finger is on them, and without use while disabled.
class Control : public Node {
 public:
  Control() { look_.touch = true; }

  bool enabled() const { return enabled_; }
  void setEnabled(bool enabled) { change(enabled_, enabled); }
  bool pressed() const { return pressed_; }
  // Runs when a finger comes on the control and when it leaves.
  void onPressChange(void (*action)(Control&)) { pressChange_ = action; }

  bool takesTouch() const override { return look_.touch && enabled_; }
  void touched(TouchPhase phase, Vec2 place) override {
    bool inside = enabled_ && box().contains(place);
    bool pressed = inside && (phase == TouchPhase::Began || phase == TouchPhase::Moved);
    if (pressed != pressed_) {
      change(pressed_, pressed);
      if (pressChange_) pressChange_(*this);
    }
    if (phase == TouchPhase::Ended && inside) activate();
  }
  bool set(const Attribute& attribute) override {
    switch (attribute.key) {
      case key("enabled"): enabled_ = attribute.flag(); return true;
      case key("touch"): look_.touch = attribute.flag(); return true;
      default: return Node::set(attribute);
    }
  }

 protected:
  virtual void activate() { tap(); }
  // Controls without a picture for a state show it by their brightness.
  static Tint dimmed(Tint tint, float light) { return tint * Tint{light, light, light, 1}; }

  bool enabled_ = true;
  bool pressed_ = false;

 private:
  void (*pressChange_)(Control&) = nullptr;
};
