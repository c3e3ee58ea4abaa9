#pragma once

#include <memory>
#include <unordered_map>

#include "engine/FontFinder.h"
#include "engine/Images.h"

// A painted character, in pixels from its place on the baseline.
struct Glyph {
  Image image;  // without width for characters that leave nothing to see
  float left = 0, bottom = 0;
  float advance = 0;  // of the size
};

// One size and outline of a face; glyphs are painted when first asked for.
struct GlyphSet {
  int pixels = 0;
  float outline = 0;  // pixels; 0 paints the letters themselves
  std::unordered_map<char32_t, Glyph> glyphs;
};

// A face of a font file. Another one stands in for a packaged font that is broken, and for the characters
// that it lacks. Without any file it gives characters room, but no look.
class FontFace {
 public:
  FontFace(const std::string& name, const FontFile& file, Images& images);
  ~FontFace();

  // Where the middle of the characters stands above the baseline, as a part of the size.
  float middle() const { return middle_; }

  GlyphSet& set(int pixels, float outline);
  const Glyph& glyph(GlyphSet& set, char32_t character);
  void forgetGlyphs();  // and all sets

 private:
  Glyph paint(const GlyphSet& set, char32_t character);

  struct Handles;
  std::unique_ptr<Handles> handles_;
  Images& images_;
  float middle_ = 0.38f;
  std::unordered_map<uint64_t, GlyphSet> sets_;
};
