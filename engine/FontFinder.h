#pragma once

#include <string>

// A font file that stands on this machine; collections hold several faces.
struct FontFile {
  std::string path;  // empty when there is none
  int face = 0;
};

// The packaged font of that name, or else the nearest Chinese face that this machine has.
FontFile findFont(const std::string& name);

// How the layouts count with a font, whatever face stands in for it.
struct FontFigures {
  const char* name;
  float lineHeight;  // of the size
  bool bold;
};
const FontFigures& fontFigures(const std::string& name);
