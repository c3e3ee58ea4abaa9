/*
 * Looks up materials and colours by name for the motifs and derives a material from a single
 * colour. Both lookups search a table built on first use, match names exactly, and fall back
 * rather than fail. The two tables are separate, so one name can mean different shades in each.
 */
#include "art/Palette.h"

#include <map>

const Material& material(const std::string& name) {
  // Static because callers get a reference into it. It is initialised once, even when several
  // threads arrive together.
  static const std::map<std::string, Material> materials{
      {"gold", palette::goldMetal},
      {"silver", {{0xffffff}, {0xb9c7de}, {0x66759a}, {0x232c47}}},
      {"steel", {{0xe8f1ff}, {0x8fa3c4}, {0x465678}, {0x18203a}}},
      {"iron", {{0x9fb0cf}, {0x5a6a8c}, {0x2d3852}, {0x10162a}}},
      {"bronze", {{0xf6cf9a}, {0xb9763a}, {0x6b3c19}, {0x2c1608}}},
      {"flesh", {{0xfff3ea}, {0xffdfcb}, {0xf6c0a2}, {0x7c4434}}},
      {"wood", {{0xd9a066}, {0x96602f}, {0x5a3518}, {0x26140a}}},
      {"leather", {{0xd08a5a}, {0x8c4b2a}, {0x522817}, {0x230f0a}}},
      {"paper", {{0xfffaf0}, {0xf0dfb8}, {0xb99a68}, {0x4a3314}}},
      {"cloth", {{0x8fb2ff}, {0x3c62c4}, {0x1d3378}, {0x0c1636}}},
      {"bone", {{0xffffff}, {0xe6e1d0}, {0x9d9684}, {0x353028}}},
      {"stone", {{0xc2cbe0}, {0x7b86a4}, {0x444c66}, {0x191d2e}}},
      {"ruby", {{0xffc2b0}, {0xe8403c}, {0x861422}, {0x35060f}}},
      {"sapphire", {{0xd2ecff}, {0x3f8ef2}, {0x173c98}, {0x081a44}}},
      {"emerald", {{0xdcffd8}, {0x3fc063}, {0x136a3d}, {0x052b1b}}},
      {"amethyst", {{0xf3dcff}, {0xa65cf0}, {0x512092}, {0x210a42}}},
      {"amber", {{0xfff0bf}, {0xf58a2c}, {0x9a3c0e}, {0x3a1304}}},
      {"diamond", {{0xffffff}, {0x9fe4ff}, {0x3d8fd6}, {0x123a68}}},
      {"fire", {{0xfff6a8}, {0xff9a2e}, {0xd63818}, {0x4d0c08}}},
      {"flame", {{0xffffff}, {0xfff08a}, {0xffc23c}, {0xd96a14}}},
      {"frost", {{0xffffff}, {0xb8ecff}, {0x5fb0ee}, {0x1a4a80}}},
      {"volt", {{0xffffff}, {0xfff26a}, {0xd9a31c}, {0x5a3a06}}},
      {"leaf", {{0xd8f5a0}, {0x74b840}, {0x357423}, {0x12300e}}},
      {"petal", {{0xfff0f6}, {0xffa8c8}, {0xd95f92}, {0x6b1f42}}},
      {"night", {{0x6f8fe0}, {0x2c458f}, {0x142252}, {0x080d24}}},
      {"shadow", {{0x4a5372}, {0x2a3049}, {0x151928}, {0x06070d}}},
      {"white", {{0xffffff}, {0xf2f6ff}, {0xb5c3e0}, {0x2a355a}}},
      {"black", {{0x39415e}, {0x171c30}, {0x0a0d1a}, {0x04050a}}},
  };
  const auto found = materials.find(name);
  // Both results outlive the call: the fallback is a namespace constant and the other lives in the
  // static table.
  return found == materials.end() ? palette::goldMetal : found->second;
}

Material materialOf(Colour base) {
  return {lighter(base, 0.55), base, darker(base, 0.5), darker(base, 0.82)};
}

// Returns a copy, so `fallback` may be a temporary. Picture::tone passes one with zero alpha to
// recognise names that are no colour, so entries here must have an alpha above zero.
Colour colourNamed(const std::string& name, Colour fallback) {
  // The names from white to gold follow the quality scale, not the constants of the same name:
  // "gold" is quality[7], 0xf7cf4d, while palette::gold is 0xe3ab48. Likewise "night" gives
  // palette::blue.
  static const std::map<std::string, Colour> colours{{"white", palette::quality[1]},
                                                     {"green", palette::quality[2]},
                                                     {"blue", palette::quality[3]},
                                                     {"purple", palette::quality[4]},
                                                     {"orange", palette::quality[5]},
                                                     {"red", palette::quality[6]},
                                                     {"gold", palette::quality[7]},
                                                     {"night", palette::blue},
                                                     {"grey", {0x7d879c}},
                                                     {"gray", {0x7d879c}},
                                                     {"cyan", {0x49cfe0}},
                                                     {"pink", {0xf58ab5}},
                                                     {"brown", {0x9a6636}},
                                                     {"dark", palette::deep}};
  const auto found = colours.find(name);
  return found == colours.end() ? fallback : found->second;
}
