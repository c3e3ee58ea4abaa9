#pragma once

#include <cstdint>
#include <string_view>

#include "engine/Geometry.h"
#include "engine/Name.h"

// Names of attributes as numbers, so that a node kind can switch over them.
constexpr uint32_t key(std::string_view name) {
  uint32_t hash = 2166136261u;
  for (char c : name) hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
  return hash;
}

// One attribute of a data file. Reading a value that it does not hold throws std::invalid_argument with the
// cause.
class Attribute {
 public:
  Attribute(std::string_view name, std::string_view value) : key(::key(name)), name_(name), value_(value) {}

  const uint32_t key;

  std::string_view name() const { return name_; }
  std::string_view text() const { return value_; }
  Name kept() const { return Name(value_); }
  float number() const;
  int whole() const;
  bool flag() const;  // yes/no or on/off
  Vec2 pair() const;
  Vec2 pairOrOne() const;  // one number stands for two equal ones
  Rect rect() const;
  Colour colour() const;  // three or four numbers
  // The same from numbers; what lies outside 0 to 255 is cut off.
  static Colour colourOf(const float* rgb, float a = 255);
  // Reads up to `most` numbers parted by spaces and tells how many there were.
  int numbers(float* out, int least, int most) const;
  // The place of the value among the given words.
  int oneOf(std::initializer_list<std::string_view> words) const;

 private:
  [[noreturn]] void fail(std::string_view wanted) const;

  std::string_view name_, value_;
};
