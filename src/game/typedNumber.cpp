/*
 * Parses a text strictly and answers every kind of bad input with the same exception.
 */
#include "game/typedNumber.h"

#include <charconv>
#include <stdexcept>

#include "game/Language.h"

int typedNumber(const std::string& text, int least, int most) {
  int number = 0;
  const char* end = text.data() + text.size();
  const auto [read, error] = std::from_chars(text.data(), end, number);
  // `read != end` refuses "12a"; an empty text, " 5", "+5" and a number too large for int already
  // fail in from_chars.
  if (error != std::errc() || read != end || number < least || number > most)
    throw std::invalid_argument(
        Language::text("test", "number", {text, std::to_string(least), std::to_string(most)}));
  return number;
}
