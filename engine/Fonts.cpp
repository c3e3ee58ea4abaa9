/*
 * Lays out text in three steps: read turns characters into letters with advances and painted
 * glyphs, breakLines groups the letters into lines, and layout places each line in the box. The
 * lists in the store carry the text between these steps and are filled anew by every call, so the
 * result copies what it needs from them. Advances and lines are counted in design units, glyph
 * images in pixels; the pixel scale joins the two.
 */
#include "engine/Fonts.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/FontFace.h"
#include "engine/LineBreaker.h"
#include "engine/Utf8.h"

namespace {

unsigned ages = 0;  // of all displays, as kept layouts outlast one

}  // namespace

struct Fonts::Store {
  explicit Store(Images& images) : images(images) {}

  Images& images;
  float scale = 1;
  unsigned age = ++ages;
  std::unordered_map<std::string, FontFace*> byName;
  // By file: one may stand in for several fonts.
  std::unordered_map<std::string, std::unique_ptr<FontFace>> faces;

  // Of the text being laid out; kept, so that a changing counter allocates little.
  std::vector<Letter> letters;
  std::vector<const Glyph*> glyphs, outlines;
  std::vector<TextLine> lines;

  FontFace& face(const std::string& name) {
    auto known = byName.find(name);
    if (known != byName.end()) return *known->second;
    FontFile file = findFont(name);
    std::unique_ptr<FontFace>& face = faces[file.path + '#' + std::to_string(file.face)];
    if (!face) face = std::make_unique<FontFace>(name, file, images);
    byName.emplace(name, face.get());
    return *face;
  }

  void read(std::string_view text, const TextStyle& style, FontFace& face) {
    constexpr float largest = 512;  // pixels; larger letters are stretched
    // A size of 20 at a scale of 1.5 asks for glyphs of 30 pixels.
    int pixels = static_cast<int>(std::lround(std::clamp(style.size * scale, 1.0f, largest)));
    GlyphSet& plain = face.set(pixels, 0);
    GlyphSet* outlined =
        style.outline > 0 ? &face.set(pixels, std::min(style.outline * scale, largest)) : nullptr;
    letters.clear();
    glyphs.clear();
    outlines.clear();
    while (!text.empty()) {
      char32_t character = takeCharacter(text);
      // Other control characters are dropped. Line breaks and tabs borrow the glyph of a space but
      // keep their own character for breakLines. Letters and glyphs grow together, and outlines
      // too if there are any, so one index serves all three.
      if (character < ' ' && character != '\n' && character != '\t') continue;
      const Glyph& glyph = face.glyph(plain, character < ' ' ? U' ' : character);
      letters.push_back({character, glyph.advance * style.size});
      glyphs.push_back(&glyph);
      if (outlined) outlines.push_back(&face.glyph(*outlined, character < ' ' ? U' ' : character));
    }
  }
};

Fonts::Fonts(Images& images) : store_(std::make_unique<Store>(images)) {}
Fonts::~Fonts() = default;

void Fonts::setPixelScale(float scale) {
  if (store_->scale == scale) return;
  store_->scale = scale;
  // The new age tells holders of older layouts that their glyphs are gone.
  store_->age = ++ages;
  for (const auto& [file, face] : store_->faces) face->forgetGlyphs();
}
unsigned Fonts::age() const {
  return store_->age;
}

float Fonts::lineHeight(const std::string& font, float size) {
  return std::round(size * fontFigures(font).lineHeight);
}

TextLayout Fonts::layout(std::string_view text, const TextStyle& style, const Size* box) {
  Store& s = *store_;
  FontFace& face = s.face(style.font);
  s.read(text, style, face);
  breakLines(s.letters, box ? box->width : 0, style.breakAnywhere, s.lines);

  float lineHeight = Fonts::lineHeight(style.font, style.size);
  float height = lineHeight * static_cast<float>(s.lines.size());
  TextLayout result;
  if (box) result.size = *box;
  // A side that is still 0 takes the text's own measure, which leaves no room to align in.
  if (result.size.width <= 0) {
    for (const TextLine& line : s.lines) result.size.width = std::max(result.size.width, line.width);
  }
  if (result.size.height <= 0) result.size.height = height;

  auto before = [](Align align, float room) {
    return align == Align::Start ? 0 : align == Align::Centre ? room / 2 : room;
  };
  // Letters on whole pixels stay sharp.
  auto toPixel = [&](float units) { return std::round(units * s.scale); };
  auto place = [&](const Glyph& glyph, float x, float y, std::vector<PlacedGlyph>& placed) {
    if (glyph.image.width == 0) return;
    placed.push_back({glyph.image,
                      {(x + glyph.left) / s.scale, (y + glyph.bottom) / s.scale,
                       static_cast<float>(glyph.image.width) / s.scale,
                       static_cast<float>(glyph.image.height) / s.scale}});
  };
  result.glyphs.reserve(s.letters.size());
  result.outlines.reserve(s.outlines.size());
  // y grows upwards, so lines are set from the top down. Two lines of 23 in a box 100 high start
  // at 100, at 73 when centred and at 46 when aligned to the end.
  float top = result.size.height - before(style.valign, result.size.height - height);
  for (const TextLine& line : s.lines) {
    float x = before(style.align, result.size.width - line.width);
    // Puts the middle of the characters on the middle of the line: with top 100, line height 23,
    // size 20 and middle 0.38 the baseline is at 80.9 units, or pixel 162 at a scale of 2.
    float baseline = toPixel(top - lineHeight / 2 - face.middle() * style.size);
    for (size_t i = line.first; i < line.end; ++i) {
      place(*s.glyphs[i], toPixel(x), baseline, result.glyphs);
      if (!s.outlines.empty()) place(*s.outlines[i], toPixel(x), baseline, result.outlines);
      // x itself stays unrounded, so that rounding errors don't add up along the line.
      x += s.letters[i].advance;
    }
    top -= lineHeight;
    result.caret = {x, top};
  }
  return result;
}
