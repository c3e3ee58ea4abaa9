/*
 * Draws a check box as a back with a cross on top while it is selected, and flips it on a tap.
 * Control decides when a tap has happened and calls activate().
 */
#include "engine/nodes/CheckBox.h"

bool CheckBox::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("back"): back_ = Skin(attribute.kept()); return true;
    case key("back-selected"): backSelected_ = Skin(attribute.kept()); return true;
    case key("cross"): cross_ = Skin(attribute.kept()); return true;
    case key("back-disabled"): backDisabled_ = Skin(attribute.kept()); return true;
    case key("cross-disabled"): crossDisabled_ = Skin(attribute.kept()); return true;
    case key("selected"): selected_ = attribute.flag(); return true;
    default: return Control::set(attribute);
  }
}

void CheckBox::activate() {
  // Flipped first, so that whatever the tap runs finds the new state.
  setSelected(!selected_);
  tap();
}

void CheckBox::drawSelf(Painter& painter, const Affine& place, Tint tint) {
  // A pressed box already shows the selected back, before the finger lifts.
  const Skin* back = (selected_ || pressed_) && !backSelected_.empty() ? &backSelected_ : &back_;
  const Skin* cross = &cross_;
  Tint light = tint;
  if (!enabled_) {
    // The missing back alone decides the dimming, which then covers the cross too.
    if (backDisabled_.empty()) light = dimmed(tint, 0.5f);
    if (!backDisabled_.empty()) back = &backDisabled_;
    if (!crossDisabled_.empty()) cross = &crossDisabled_;
  }
  if (back != &back_ && !back->ready(painter)) back = &back_;
  back->draw(painter, box(), place, light);
  if (selected_) cross->draw(painter, box(), place, light);
}
