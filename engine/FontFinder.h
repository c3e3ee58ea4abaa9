#pragma once

#include <map>
#include <string>

#include "engine/Log.h"

// A font file that stands on this machine; collections hold several faces.
struct FontFile {
  std::string path;  // empty when there is none
  int face = 0;
  bool packaged = false;
};

// The packaged font of that name, or else what stands in for it.
FontFile findFont(const std::string& name);
// The nearest Chinese face that this machine has. Tells why it is needed.
FontFile standInFor(const std::string& name, const std::string& cause,
                    void (*tell)(std::string_view) = logError);

// How the layouts count with a font, whatever face stands in for it.
struct FontFigures {
  float lineHeight = 1.14f;  // of the size
  bool bold = false;
};
// Fonts that nobody has described have the figures of a common one.
void describeFonts(std::map<std::string, FontFigures> fonts);
const FontFigures& fontFigures(const std::string& name);
