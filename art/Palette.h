#pragma once

#include <array>
#include <string>

#include "art/Colour.h"

// A solid's colours, from the lit upper edge to the outline.
struct Material {
  Colour light, base, dark, line;
};

// Night blue and gold: every motif takes its colours from here.
namespace palette {
inline constexpr Colour ink{0x070b1c};
inline constexpr Colour night{0x0c1330};
inline constexpr Colour deep{0x141f47};
inline constexpr Colour blue{0x22356f};
inline constexpr Colour haze{0x4a76d8};
inline constexpr Colour ice{0xbfd8ff};
inline constexpr Colour cream{0xfff4d2};
inline constexpr Colour gold{0xe3ab48};
inline constexpr Colour bronze{0x8a5a1e};
inline constexpr Colour glow{0xffd777};

inline constexpr Material goldMetal{{0xfff3c4}, {0xe6ae4a}, {0x8f5a1b}, {0x3a2109}};

// 0 is "no quality"; 1 to 7 are white, green, blue, purple, orange, red and gold.
inline constexpr std::array<Colour, 8> quality{
    {{0x3d4d7d}, {0xb9c6dc}, {0x4fc46a}, {0x3f8ef2}, {0xa65cf0}, {0xf58a2c}, {0xe8413c}, {0xf7cf4d}}};

// Swordsman, spearman, archer, knight, mage, stalker, berserker; 0 is unused.
inline constexpr std::array<Colour, 8> servantClass{
    {{0x5a6fa8}, {0x3c7be0}, {0x27a39a}, {0x59a83a}, {0xd9a23a}, {0x8d55dd}, {0x5b6377}, {0xcf3f3a}}};
}  // namespace palette

// The material of that name ("gold", "steel", "ruby"); gold for a name that is none.
const Material& material(const std::string& name);
// A material made of one colour.
Material materialOf(Colour base);
// The colour of that name ("red", "blue", "gold"), else `fallback`.
Colour colourNamed(const std::string& name, Colour fallback);
