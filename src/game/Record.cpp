/*
 * Stores values as text and converts them to numbers on reading. Changes made by set, remove and
 * assignment raise one shared counter, by which others can notice that something is new.
 */
#include "game/Record.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace {

unsigned long count = 0;

}  // namespace

unsigned long changes() {
  return count;
}

void changed() {
  ++count;
}

Record::Record(const pugi::xml_node& element) {
  for (const pugi::xml_attribute& value : element.attributes()) values_[value.name()] = value.value();
}

// Taking the argument by value serves copies and moves alike. It counts as a change even when the
// values are equal.
Record& Record::operator=(Record other) {
  values_.swap(other.values_);
  changed();
  return *this;
}

const std::string& Record::text(std::string_view name) const {
  static const std::string none;
  auto value = values_.find(name);
  return value == values_.end() ? none : value->second;
}

double Record::number(std::string_view name) const {
  const std::string& value = text(name);
  double number = 0;
  // Text that does not start with a number leaves the 0.
  std::from_chars(value.data(), value.data() + value.size(), number);
  return number;
}

int Record::whole(std::string_view name) const {
  using Int = std::numeric_limits<int>;
  double value = number(name);
  // Limited before the cast, which would be undefined beyond the range of int. Fractions are cut
  // off: 2.9 becomes 2.
  return std::isnan(value) ? 0 : static_cast<int>(std::clamp<double>(value, Int::min(), Int::max()));
}

void Record::set(const std::string& name, std::string value) {
  auto [place, added] = values_.try_emplace(name);
  // Writing the same value again is no change.
  if (!added && place->second == value) return;
  place->second = std::move(value);
  changed();
}

void Record::set(const std::string& name, double value) {
  char text[330];  // as long as the longest number
  set(name, std::string(text, std::to_chars(text, text + sizeof text, value, std::chars_format::fixed).ptr));
}

void Record::remove(const std::string& name) {
  if (values_.erase(name)) changed();
}
