#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Images.h"

enum class Align : uint8_t { Start, Centre, End };  // left or top first

struct TextStyle {
  std::string font;             // file name; empty for the default font
  float size = 20;              // design units
  float outline = 0;            // width in design units
  Align align = Align::Start;   // across the box
  Align valign = Align::Start;  // down the box
  bool breakAnywhere = false;   // lines may break inside a word

  bool operator==(const TextStyle&) const = default;
};

// A glyph of a laid-out text: its rectangle in design units from the box's bottom-left corner.
struct PlacedGlyph {
  Image image;
  Rect box;
};

// A text broken into lines and placed in its box.
struct TextLayout {
  Size size;                          // of the box
  std::vector<PlacedGlyph> outlines;  // drawn first, in the outline's colour
  std::vector<PlacedGlyph> glyphs;
  Vec2 caret;  // bottom of the place behind the last character
};

// Turns texts into placed glyphs. Glyphs are painted at the size that they have on the display, so that texts
// stay sharp on every screen.
class Fonts {
 public:
  explicit Fonts(Images& images);
  ~Fonts();

  // Pixels a design unit takes on the display. Letters painted for another scale leave, so texts that were
  // laid out before have to be laid out again.
  void setPixelScale(float scale);
  unsigned age() const;  // changes when that is so

  // Without a box the text takes the size of its lines and breaks only at its own line breaks; with one it
  // wraps to the box's width. A side of the box that is 0 follows the text.
  TextLayout layout(std::string_view text, const TextStyle& style, const Size* box = nullptr);

  // Height of one line: the figure that the layouts were made with, whatever face stands in for the font.
  static float lineHeight(const std::string& font, float size);

 private:
  struct Store;
  std::unique_ptr<Store> store_;
};
