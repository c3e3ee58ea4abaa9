#pragma once

#include <algorithm>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// The text without the blanks around it, wide ones too.
inline std::string trimmed(std::string_view text) {
  constexpr std::string_view blanks[] = {" ",      "\t",     "\r",     "\n",     "　",
                                         "\u00A0", "\u2002", "\u2003", "\u2009", "\u200B"};
  for (bool found = true; found;) {
    found = false;
    for (std::string_view blank : blanks) {
      if (text.starts_with(blank)) text.remove_prefix(blank.size()), found = true;
      if (text.ends_with(blank)) text.remove_suffix(blank.size()), found = true;
    }
  }
  return std::string(text);
}

// The parts of a text between its spaces and line breaks. Windows ask for many.
inline std::vector<std::string> words(std::string_view text) {
  constexpr std::string_view spaces = " \t\r\n";
  std::vector<std::string> parts;
  for (size_t from = 0; (from = text.find_first_not_of(spaces, from)) != text.npos;) {
    const size_t end = std::min(text.find_first_of(spaces, from), text.size());
    parts.emplace_back(text.substr(from, end - from));
    from = end;
  }
  return parts;
}

// A whole number as a table or a window's name writes it.
inline int wholeOf(const std::string& word) {
  try {
    return std::stoi(word);
  } catch (const std::exception&) {
    throw std::invalid_argument('"' + word + "\" is no number");
  }
}

// "01", as layouts number their nodes and clocks their minutes.
inline std::string twoDigits(int number) {
  return (number < 10 ? "0" : "") + std::to_string(number);
}
