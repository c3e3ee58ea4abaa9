/*
 * Keeps straight colours as doubles and blends them with mix(), on which lighter() and darker()
 * build while keeping the alpha.
 */
#pragma once

#include <algorithm>
#include <cstdint>

struct Colour {
  double r = 0, g = 0, b = 0, a = 1;

  constexpr Colour() = default;
  constexpr Colour(double red, double green, double blue, double alpha = 1)
      : r(red), g(green), b(blue), a(alpha) {}
  /* The top byte is ignored: 0xFF8000 gives 1, 128/255 and 0. */
  constexpr Colour(uint32_t rgb, double alpha = 1)
      : r((rgb >> 16 & 255) / 255.0), g((rgb >> 8 & 255) / 255.0), b((rgb & 255) / 255.0), a(alpha) {}

  constexpr Colour with(double alpha) const { return {r, g, b, alpha}; }
};

/* `t` is not clamped; 0 gives `from`, 1 gives `to`. */
constexpr Colour mix(Colour from, Colour to, double t) {
  return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
          from.a + (to.a - from.a) * t};
}
constexpr Colour lighter(Colour c, double t) {
  return mix(c, Colour(1, 1, 1, c.a), t);
}
constexpr Colour darker(Colour c, double t) {
  return mix(c, Colour(0.02, 0.02, 0.07, c.a), t);
}
