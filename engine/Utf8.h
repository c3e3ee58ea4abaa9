#pragma once

#include <string_view>

// Takes the first character off the text, which must not be empty. A broken byte counts as one replacement
// character.
inline char32_t takeCharacter(std::string_view& text) {
  constexpr char32_t replacement = 0xfffd;
  auto lead = static_cast<unsigned char>(text.front());
  text.remove_prefix(1);
  if (lead < 0x80) return lead;
  size_t following = lead >= 0xf0 ? 3 : lead >= 0xe0 ? 2 : 1;
  if (lead < 0xc2 || lead > 0xf4 || text.size() < following) return replacement;
  char32_t character = lead & (0x3f >> following);
  for (size_t i = 0; i < following; ++i) {
    auto next = static_cast<unsigned char>(text[i]);
    if ((next & 0xc0) != 0x80) return replacement;
    character = character << 6 | (next & 0x3f);
  }
  text.remove_prefix(following);
  return character;
}
