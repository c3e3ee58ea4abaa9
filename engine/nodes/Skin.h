#pragma once

#include "engine/Attribute.h"
#include "engine/Painter.h"

// A picture by name, from a file or a sprite sheet, that is loaded when first drawn or measured.
class Skin {
 public:
  Skin() = default;
  explicit Skin(Name image, Name sheet = {}, bool multiplied = false)
      : image_(image), sheet_(sheet), multiplied_(multiplied) {}

  bool empty() const { return image_.empty(); }
  Name image() const { return image_; }
  Name sheet() const { return sheet_; }
  const Image& get() const;
  Size size() const;  // of the picture
  bool opaque() const { return loaded_ && loaded_->texture != 0 && loaded_->opaque; }
  // Whether it can be drawn at once; another one may stand in for it meanwhile.
  bool ready(Painter& painter) const { return empty() || painter.ready(get()); }
  bool operator==(const Skin&) const = default;

  // Stretched over the box; with insets (a rectangle of the picture, from its top) only their inside
  // stretches.
  void draw(Painter& painter, const Rect& box, const Affine& place, Tint tint, const Rect* insets = nullptr,
            Flip flip = {}) const;

 private:
  Name image_, sheet_;
  bool multiplied_ = false;  // the file's colours may be stored multiplied by their alpha
  mutable const Image* loaded_ = nullptr;
};

// A box's own background: a colour, a gradient or a picture.
struct Backdrop {
  bool filled = false;
  Colour from, to;    // equal without a gradient
  Vec2 along{0, -1};  // the gradient's direction
  float opacity = 255;
  Skin skin;
  Rect insets;

  bool set(const Attribute& attribute);
  void draw(Painter& painter, Size size, const Affine& place, Tint tint) const;
};
