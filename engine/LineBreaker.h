#pragma once

#include <cstddef>
#include <vector>

// A character with the room that it takes.
struct Letter {
  char32_t character;
  float advance;
};

struct TextLine {
  size_t first = 0, end = 0;  // letters
  float width = 0;
};

// Breaks letters into lines at line breaks and, with a width above 0, where a line gets longer than that:
// between Chinese characters, at spaces, or anywhere. Spaces at such a break hang over the end. Gives at
// least one line.
void breakLines(const std::vector<Letter>& letters, float width, bool anywhere, std::vector<TextLine>& lines);
