/*
 * Keeps named values as text and converts them to numbers when they are read; a missing name reads
 * as an empty text or 0.
 */
#include "app/Record.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

Record::Record(const pugi::xml_node& element) {
  for (const pugi::xml_attribute& value : element.attributes()) values_[value.name()] = value.value();
}

const std::string& Record::text(std::string_view name) const {
  static const std::string none;
  auto value = values_.find(name);
  return value == values_.end() ? none : value->second;
}

// Text that does not begin with a number leaves the 0, and whatever follows a number is ignored.
double Record::number(std::string_view name) const {
  const std::string& value = text(name);
  double number = 0;
  std::from_chars(value.data(), value.data() + value.size(), number);
  return number;
}

int Record::whole(std::string_view name) const {
  using Int = std::numeric_limits<int>;
  double value = number(name);
  // Casting NaN or a number beyond int is undefined, and clamping does not catch NaN. 3e9 becomes
  // 2147483647.
  return std::isnan(value) ? 0 : static_cast<int>(std::clamp<double>(value, Int::min(), Int::max()));
}

void Record::set(const std::string& name, double value) {
  char text[32];
  values_[name] = std::string(text, std::to_chars(text, text + sizeof text, value).ptr);
}
