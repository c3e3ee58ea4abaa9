#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

struct Vec2 {
  float x = 0, y = 0;
  bool operator==(const Vec2&) const = default;
  Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  Vec2 operator*(float f) const { return {x * f, y * f}; }
};

struct Size {
  float width = 0, height = 0;
  bool operator==(const Size&) const = default;
};

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;
  bool operator==(const Rect&) const = default;
  bool contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
};

struct Colour {
  uint8_t r = 255, g = 255, b = 255, a = 255;
  bool operator==(const Colour&) const = default;
};

// Maps (x, y) to (a·x + c·y + x0, b·x + d·y + y0).
struct Affine {
  float a = 1, b = 0, c = 0, d = 1, x0 = 0, y0 = 0;

  bool operator==(const Affine&) const = default;
  Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + x0, b * p.x + d * p.y + y0}; }
  Affine operator*(const Affine& m) const {
    return {a * m.a + c * m.b, b * m.a + d * m.b,        a * m.c + c * m.d,
            b * m.c + d * m.d, a * m.x0 + c * m.y0 + x0, b * m.x0 + d * m.y0 + y0};
  }
  static Affine shift(Vec2 by) { return {1, 0, 0, 1, by.x, by.y}; }

  // The upright rectangle around what becomes of this one.
  Rect around(const Rect& box) const {
    float r = box.x + box.width, t = box.y + box.height;
    Vec2 p[4] = {*this * Vec2{box.x, box.y}, *this * Vec2{r, box.y}, *this * Vec2{r, t},
                 *this * Vec2{box.x, t}};
    auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
    auto [low, high] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
    return {left, low, right - left, high - low};
  }
  // An affine that squeezes everything to a line has no inverse: the answer maps all points to the origin.
  Affine inverse() const {
    float determinant = a * d - b * c;
    if (std::abs(determinant) < 1e-12f) return {0, 0, 0, 0, 0, 0};
    float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * y0 - d * x0) * f, (b * x0 - a * y0) * f};
  }
};
