#pragma once

#include <string>

#include "art/Canvas.h"

struct WordStyle {
  Colour top = {0xffffff}, bottom = {0xffe29a}, line = {0x2a1405};
  bool serif = true;
  double outline = 0.09;  // of the letter's height
  double stretch = 1;     // how much wider than natural the letters may become to fill the box
  double glow = 0;        // opacity of a golden glow around the letters
};

// Writes `text` as large as it fits into `box`, centred; in a box taller than wide, from top to bottom.
void drawWords(Canvas& canvas, const std::string& text, Box box, const WordStyle& style = {});

// The characters of a UTF-8 text.
size_t countCharacters(const std::string& text);
