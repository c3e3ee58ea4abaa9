#include "engine/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_BBOX_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <utility>
#include <vector>

namespace {

constexpr float fixed = 64;  // the font library counts in 64ths of a pixel

// White with the coverage as alpha; a clear border of one pixel lets turned and scaled letters fade out
// softly.
std::vector<uint8_t> whiteInk(const FT_Bitmap& coverage) {
  // Ink of 10 by 12 pixels becomes 12 by 14, and its first byte lands at (12 + 1) * 4 = 52. All
  // four channels get the coverage, which is white already multiplied by alpha.
  int width = static_cast<int>(coverage.width) + 2;
  std::vector<uint8_t> pixels(size_t(width) * (coverage.rows + 2) * 4);
  for (unsigned y = 0; y < coverage.rows; ++y) {
    // Rows may be padded or run upwards, with a negative pitch; the cast keeps the product signed.
    const uint8_t* from = coverage.buffer + static_cast<int>(y) * coverage.pitch;
    uint8_t* to = &pixels[(size_t(y + 1) * width + 1) * 4];
    for (unsigned x = 0; x < coverage.width; ++x, to += 4) std::fill_n(to, 4, from[x]);
  }
  return pixels;
}

}  // namespace

struct FontFace::Handles {
  std::string name;
  bool packaged = false;
  bool mayLack = false;  // characters that another face has
  FT_Library freetype = nullptr;
  FT_Face face = nullptr, standIn = nullptr;
  FT_Stroker stroker = nullptr;

  ~Handles() {
    // The stroker was made from the library, so it goes first.
    if (stroker) FT_Stroker_Done(stroker);
    if (freetype) FT_Done_FreeType(freetype);  // with its faces
  }

  // Loads the character that tells where the middle of a line is: one that fills its square, or a capital
  // letter where the face has no Chinese. Null when the file is no good.
  FT_Face open(const FontFile& file) const {
    FT_Face opened = nullptr;
    // FreeType's calls answer 0 for success, so a true result is a failure here and below.
    if (file.path.empty() || FT_New_Face(freetype, file.path.c_str(), file.face, &opened)) return nullptr;
    FT_UInt reference = FT_Get_Char_Index(opened, U'国');
    if (!reference) reference = FT_Get_Char_Index(opened, 'H');
    // Unscaled, so the outline is in font units. It stays in the face's glyph slot, where the
    // constructor measures it.
    if (FT_IS_SCALABLE(opened) && !FT_Load_Glyph(opened, reference, FT_LOAD_NO_SCALE)) return opened;
    FT_Done_Face(opened);
    return nullptr;
  }

  FT_Face faceWith(char32_t character) {
    if (!face || FT_Get_Char_Index(face, character)) return face;
    if (std::exchange(mayLack, false)) {
      char cause[40];
      std::snprintf(cause, sizeof cause, "lacks letters such as U+%04X", static_cast<unsigned>(character));
      standIn = open(standInFor(name, cause));
    }
    // When neither has the character, the own face draws its sign for missing ones.
    return standIn && FT_Get_Char_Index(standIn, character) ? standIn : face;
  }
};

FontFace::FontFace(const std::string& name, const FontFile& file, Images& images)
    : handles_(std::make_unique<Handles>()), images_(images) {
  Handles& h = *handles_;
  // Without a face every glyph comes out blank, with its fallback advance.
  if (FT_Init_FreeType(&h.freetype) || FT_Stroker_New(h.freetype, &h.stroker)) return;
  h.name = name;
  h.face = h.open(file);
  h.packaged = h.mayLack = h.face && file.packaged;
  if (!h.face && file.packaged) h.face = h.open(standInFor(name, "broken"));
  FT_BBox box;
  // The middle as a share of the font size: a box from -120 to 880 at 1000 units per em gives 380
  // / 1000 = 0.38.
  if (h.face && !FT_Outline_Get_BBox(&h.face->glyph->outline, &box))
    middle_ = static_cast<float>(box.yMin + box.yMax) / 2 / h.face->units_per_EM;
}

FontFace::~FontFace() = default;

GlyphSet& FontFace::set(int pixels, float outline) {
  // Size in the upper half, outline in 64ths in the lower: 1.5 becomes 96. Outlines that agree in
  // whole 64ths share a set.
  uint64_t key = uint64_t(pixels) << 32 | static_cast<uint32_t>(outline * fixed);
  auto known = sets_.find(key);
  if (known == sets_.end()) known = sets_.emplace(key, GlyphSet{pixels, outline, {}}).first;
  return known->second;
}

const Glyph& FontFace::glyph(GlyphSet& set, char32_t character) {
  auto known = set.glyphs.find(character);
  if (known == set.glyphs.end()) known = set.glyphs.emplace(character, paint(set, character)).first;
  return known->second;
}

// References from set() and glyph() are dead after this.
void FontFace::forgetGlyphs() {
  for (const auto& [key, set] : sets_) {
    for (const auto& [character, glyph] : set.glyphs) {
      // Glyphs without ink never got a place in images_.
      if (glyph.image.width > 0) images_.remove(glyph.image);
    }
  }
  sets_.clear();
}

Glyph FontFace::paint(const GlyphSet& set, char32_t character) {
  Glyph result;
  // Used when the face cannot tell: 'A' gets half the font size, '国' all of it.
  result.advance = character < 0x2e80 ? 0.5f : 1;
  FT_Face face = handles_->faceWith(character);
  // Layouts count with blanks half as wide as a Chinese character; the system's fonts have narrower ones.
  if (!face || (character == ' ' && !handles_->packaged)) return result;

  FT_UInt index = FT_Get_Char_Index(face, character);
  FT_Fixed advance = 0;
  if (!FT_Get_Advance(face, index, FT_LOAD_NO_SCALE, &advance)) {
    // A share of the font size, so 500 of 1000 units is 0.5 at any size.
    result.advance = static_cast<float>(advance) / face->units_per_EM;
  }
  FT_Glyph shape = nullptr;
  if (FT_Set_Pixel_Sizes(face, 0, set.pixels) ||
      FT_Load_Glyph(face, index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) ||
      FT_Get_Glyph(face->glyph, &shape)) {
    return result;
  }
  if (set.outline > 0) {
    FT_Stroker_Set(handles_->stroker, std::lround(set.outline * fixed), FT_STROKER_LINECAP_ROUND,
                   FT_STROKER_LINEJOIN_ROUND, 0);
    // Replaces the shape by its outer border and frees the old one. Filled, that is the letter
    // grown by the outline on each side.
    FT_Glyph_StrokeBorder(&shape, handles_->stroker, false, true);
  }
  // On success the bitmap replaces the shape, on failure the shape stays; either way one
  // FT_Done_Glyph remains to be done.
  if (!FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true)) {
    auto* painted = reinterpret_cast<FT_BitmapGlyph>(shape);
    const FT_Bitmap& bitmap = painted->bitmap;
    if (bitmap.width > 0 && bitmap.rows > 0) {
      int width = static_cast<int>(bitmap.width) + 2, height = static_cast<int>(bitmap.rows) + 2;
      result.image = images_.place(width, height, whiteInk(bitmap).data());
      result.left = static_cast<float>(painted->left - 1);
      // Distance from the baseline to the lower edge, border included: 12 rows with their top at
      // 10 give 10 + 1 - 14 = -3.
      result.bottom = static_cast<float>(painted->top + 1 - height);
    }
  }
  FT_Done_Glyph(shape);
  return result;
}
