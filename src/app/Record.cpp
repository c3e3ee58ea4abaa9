#include "app/Record.h"

#include <charconv>

Record::Record(const pugi::xml_node& element) {
  for (const pugi::xml_attribute& value : element.attributes()) values_[value.name()] = value.value();
}

const std::string& Record::text(std::string_view name) const {
  static const std::string none;
  auto value = values_.find(name);
  return value == values_.end() ? none : value->second;
}

double Record::number(std::string_view name) const {
  const std::string& value = text(name);
  double number = 0;
  std::from_chars(value.data(), value.data() + value.size(), number);
  return number;
}

void Record::set(const std::string& name, double value) {
  char text[32];
  values_[name] = std::string(text, std::to_chars(text, text + sizeof text, value).ptr);
}
