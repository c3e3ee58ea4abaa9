/*
 * Keeps each distinct text in one set, whose elements stay in place as it grows, so equal texts
 * share a pointer.
 */
#include "engine/Name.h"

#include <unordered_set>

#include "engine/TextMap.h"

const std::string& Name::none() {
  static const std::string empty;
  return empty;
}

Name::Name(std::string_view text) : text_(&none()) {
  if (text.empty()) return;
  static std::unordered_set<std::string, TextHash, std::equal_to<>> kept;
  auto found = kept.find(text);
  text_ = found != kept.end() ? &*found : &*kept.emplace(text).first;
}
