/*
 * Turns the text of one attribute into numbers, flags, shapes, colours or a word's place in a
 * list. Whatever is made of decimal numbers goes through numbers(), which holds the rules on
 * spaces and counts, while whole, flag and oneOf compare or parse the entire text themselves. Text
 * that does not fit ends in fail, which throws, so no caller goes on with a half-read value.
 */
#include "engine/Attribute.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>

void Attribute::fail(std::string_view wanted) const {
  throw std::invalid_argument(std::string(name_) + "=\"" + std::string(value_.substr(0, 40)) + "\" is not " +
                              std::string(wanted));
}

int Attribute::numbers(float* out, int least, int most) const {
  const char* at = value_.data();
  const char* end = at + value_.size();
  int count = 0;
  while (true) {
    while (at != end && *at == ' ') ++at;
    if (at == end) break;
    // Checked before reading, so that nothing is written past the end of out.
    if (count == most) fail("so few numbers");
    auto [next, error] = std::from_chars(at, end, out[count]);
    // from_chars also accepts "inf" and "nan", hence isfinite. The last test refuses "12px", where
    // reading stops at the p.
    if (error != std::errc() || !std::isfinite(out[count]) || (next != end && *next != ' ')) fail("a number");
    at = next;
    ++count;
  }
  if (count < least) fail(least == 1 ? "a number" : "so many numbers");
  return count;
}

float Attribute::number() const {
  float value;
  numbers(&value, 1, 1);
  return value;
}

int Attribute::whole() const {
  int value = 0;
  // Stricter than number(): spaces around the digits are refused, as is "3.0".
  auto [end, error] = std::from_chars(value_.data(), value_.data() + value_.size(), value);
  if (error != std::errc() || end != value_.data() + value_.size()) fail("a whole number");
  return value;
}

bool Attribute::flag() const {
  if (value_ == "yes" || value_ == "on") return true;
  if (value_ == "no" || value_ == "off") return false;
  fail("yes or no");
}

Vec2 Attribute::pair() const {
  float v[2];
  numbers(v, 2, 2);
  return {v[0], v[1]};
}

Vec2 Attribute::pairOrOne() const {
  float v[2];
  return numbers(v, 1, 2) == 2 ? Vec2{v[0], v[1]} : Vec2{v[0], v[0]};
}

Rect Attribute::rect() const {
  float v[4];
  numbers(v, 4, 4);
  return {v[0], v[1], v[2], v[3]};
}

Colour Attribute::colour() const {
  // Three numbers leave the last at 255.
  float v[4] = {0, 0, 0, 255};
  numbers(v, 3, 4);
  return colourOf(v, v[3]);
}

Colour Attribute::colourOf(const float* rgb, float a) {
  // Clamped first, since converting a float outside the byte's range is undefined; fractions are
  // dropped, so 254.9 gives 254.
  auto byte = [](float f) { return static_cast<uint8_t>(std::clamp(f, 0.0f, 255.0f)); };
  return {byte(rgb[0]), byte(rgb[1]), byte(rgb[2]), byte(a)};
}

int Attribute::oneOf(std::initializer_list<std::string_view> words) const {
  int place = 0;
  for (std::string_view word : words) {
    if (word == value_) return place;
    ++place;
  }
  std::string wanted = "one of";
  for (std::string_view word : words) wanted += " " + std::string(word);
  fail(wanted);
}
