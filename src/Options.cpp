/*
 * Turns the words of the command line into Options, starting from the defaults, so an option that
 * is not given keeps its default and a repeated one takes its last value. Whatever cannot be read
 * throws and ends the parsing.
 */
#include "Options.h"

#include <charconv>
#include <stdexcept>

namespace {

// The number must fill the whole text: "600x2" stops at the x and is refused, as are "", "0" and a
// number too large for int.
int positive(std::string_view text) {
  int number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size() || number < 1) {
    throw std::invalid_argument("\"" + std::string(text) + "\" is not a whole number above 0");
  }
  return number;
}

}  // namespace

Options parseOptions(int count, char** words) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string name = words[i];
    // Moves i on to the value, so the loop does not read it as an option afterwards.
    auto value = [&]() -> std::string {
      if (++i == count) throw std::invalid_argument(name + " needs a value");
      return words[i];
    };
    if (name == "--size") {
      const std::string size = value();
      const size_t cross = size.find('x');
      if (cross == std::string::npos) {
        throw std::invalid_argument("--size takes a width and a height as 1138x640");
      }
      options.width = positive(size.substr(0, cross));
      options.height = positive(size.substr(cross + 1));
    } else if (name == "--screen") {
      options.scene = value();
    } else if (name == "--writable") {
      options.writable = value();
    } else if (name == "--clock") {
      options.clock = value();
    } else if (name == "--frames") {
      options.frames = positive(value());
    } else {
      throw std::invalid_argument("unknown option " + name + "; ./run --help lists them");
    }
  }
  return options;
}
