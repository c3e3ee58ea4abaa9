#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// A picture in memory: RGBA rows from the top, colours multiplied by alpha.
struct Bitmap {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;
  bool opaque = false;

  // Decodes a PNG or JPEG file; throws std::runtime_error with the cause when it is broken. `multiplied` says
  // that the file's colours may be stored multiplied by their alpha: they are, when none exceeds it.
  static Bitmap decode(std::string_view file, bool multiplied = false);
  // The size alone, without any pixels, of the file at that place.
  static Bitmap measure(const std::string& place);

  // What stands for a picture that is not there: loud on any screen.
  static Bitmap placeholder();

  Bitmap cut(int x, int y, int width, int height) const;
};
