/*
 * Breaks letters into lines in one pass, remembering the last place where a break was allowed.
 * When a letter no longer fits, the line ends there, or right before the letter if there was none,
 * and the rest is carried to the next line.
 */
#include "engine/LineBreaker.h"

#include <string_view>

namespace {

bool isSpace(char32_t c) {
  return c == ' ' || c == '\t' || c == 0x3000;
}
bool isChinese(char32_t c) {
  return c >= 0x2e80 || c == 0x2014 || (c >= 0x2018 && c <= 0x2026);
}

bool opens(char32_t c) {
  return std::u32string_view(U"([{“‘《〈「『【〔（［｛￥").find(c) != std::u32string_view::npos;
}
bool closes(char32_t c) {
  return std::u32string_view(U"!%),.:;?]}”’…、。》〉」』】〕！％），．：；？］｝～").find(c) !=
         std::u32string_view::npos;
}

// Keeps opening marks off a line's end and closing marks off its start.
bool mayBreak(char32_t before, char32_t after) {
  if (isSpace(before)) return true;
  return (isChinese(before) || isChinese(after)) && !opens(before) && !closes(after);
}

float widthOf(const std::vector<Letter>& letters, size_t first, size_t end) {
  float width = 0;
  for (size_t i = first; i < end; ++i) width += letters[i].advance;
  return width;
}

}  // namespace

void breakLines(const std::vector<Letter>& letters, float width, bool anywhere,
                std::vector<TextLine>& lines) {
  constexpr float slack = 0.01f;  // a text fits a box made to its measure
  lines.clear();
  TextLine line;
  size_t chance = 0;  // the last place where the line may break
  for (size_t i = 0; i < letters.size(); ++i) {
    auto [character, advance] = letters[i];
    if (character == '\n') {
      line.end = i;
      lines.push_back(line);
      line = {i + 1, i + 1, 0};
      continue;
    }
    if (i > line.first && (anywhere || mayBreak(letters[i - 1].character, character))) chance = i;
    // With letters 1 wide and a width of 4, "ab cd" overflows at d: the first line keeps "ab", the
    // second starts with c. A letter wider than the line stands alone.
    while (width > 0 && i > line.first && !isSpace(character) && line.width + advance > width + slack) {
      size_t next = chance > line.first ? chance : i;
      line.end = next;
      while (line.end > line.first && isSpace(letters[line.end - 1].character)) --line.end;
      line.width = widthOf(letters, line.first, line.end);
      lines.push_back(line);
      line = {next, next, widthOf(letters, next, i)};
    }
    line.width += advance;
  }
  // Also gives the line of an empty text, and the one after a final line break.
  line.end = letters.size();
  lines.push_back(line);
}
