#pragma once

#include <bitset>
#include <map>
#include <optional>
#include <utility>
#include <vector>

// Shares out a square of pixels in cells; what takes some may give them back.
class Cells {
 public:
  static constexpr int largestSide = 2048;
  struct Place {
    int x = 0, y = 0;
  };

  explicit Cells(int side) : taken_(side / size) {}

  // The topmost free place, none when there is no room.
  std::optional<Place> take(int width, int height);
  void giveBack(Place place, int width, int height);

 private:
  static constexpr int size = 8;  // pixels
  using Row = std::bitset<largestSide / size>;
  static int cells(int pixels) { return (pixels + size - 1) / size; }
  void mark(Place place, int width, int height, bool taken);

  std::vector<Row> taken_;
  std::map<std::pair<int, int>, int> firstRow_;  // that may have room for so many columns and rows
};
