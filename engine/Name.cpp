#include "engine/Name.h"

#include <unordered_set>

namespace {

struct Hash {
  using is_transparent = void;
  size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

}  // namespace

const std::string& Name::none() {
  static const std::string empty;
  return empty;
}

Name::Name(std::string_view text) : text_(&none()) {
  if (text.empty()) return;
  static std::unordered_set<std::string, Hash, std::equal_to<>> kept;
  auto found = kept.find(text);
  text_ = found != kept.end() ? &*found : &*kept.emplace(text).first;
}
