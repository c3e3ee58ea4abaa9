#include "engine/nodes/Skin.h"

#include <algorithm>

#include "engine/Resources.h"

const Image& Skin::get() const {
  if (!loaded_) {
    Images& images = Resources::get().images;
    loaded_ =
        sheet_.empty() ? &images.file(image_.str(), multiplied_) : &images.frame(sheet_.str(), image_.str());
  }
  return *loaded_;
}

Size Skin::size() const {
  return {static_cast<float>(get().width), static_cast<float>(get().height)};
}

void Skin::draw(Painter& painter, const Rect& box, const Affine& place, Tint tint, const Rect* insets,
                Flip flip) const {
  if (empty()) return;
  if (insets && (insets->width != 0 || insets->height != 0)) {
    painter.nineSlice(get(), *insets, box, place, tint, flip);
  } else {
    painter.image(get(), box, place, tint, flip);
  }
}

bool Backdrop::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("fill"):
      filled = true;
      from = to = attribute.colour();
      return true;
    case key("gradient"): {
      float v[8];
      attribute.numbers(v, 8, 8);
      filled = true;
      from = Attribute::colourOf(v);
      to = Attribute::colourOf(v + 3);
      along = {v[6], v[7]};
      return true;
    }
    case key("fill-opacity"): opacity = attribute.number(); return true;
    case key("image"): skin = Skin(attribute.kept()); return true;
    case key("insets"): insets = attribute.rect(); return true;
    default: return false;
  }
}

void Backdrop::draw(Painter& painter, Size size, const Affine& place, Tint tint) const {
  Rect box = {0, 0, size.width, size.height};
  tint.a *= std::clamp(opacity / 255, 0.0f, 1.0f);
  if (filled && from == to) {
    painter.image(Resources::get().images.white(), box, place, tint * Tint::of(from));
  } else if (filled) {
    Tint corners[4];
    const Vec2 at[4] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    for (int i = 0; i < 4; ++i) {
      float t = std::clamp((at[i].x * along.x + at[i].y * along.y + 1) / 2, 0.0f, 1.0f);
      Tint a = Tint::of(from), b = Tint::of(to);
      corners[i] = tint * Tint{a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, 1};
    }
    painter.shaded(Resources::get().images.white(), box, place, corners);
  }
  skin.draw(painter, box, place, tint, &insets);
}
