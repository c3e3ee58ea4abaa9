#pragma once

#include <array>
#include <bitset>
#include <optional>

// Shares out a square of pixels in cells; what takes some may give them back.
class Cells {
 public:
  static constexpr int side = 1024;
  struct Place {
    int x = 0, y = 0;
  };

  // The topmost free place, none when there is no room.
  std::optional<Place> take(int width, int height);
  void giveBack(Place place, int width, int height);

 private:
  static constexpr int size = 8;  // pixels
  using Row = std::bitset<side / size>;
  static int cells(int pixels) { return (pixels + size - 1) / size; }
  void mark(Place place, int width, int height, bool taken);

  std::array<Row, side / size> taken_;
};
