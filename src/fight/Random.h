#pragma once

#include <cstdint>

// The same seed gives the same numbers on every platform, which the standard distributions do not promise.
class Random {
 public:
  explicit Random(std::uint64_t seed = 0) : state_(seed) {}

  // 0 to range - 1
  int below(int range) {
    state_ += 0x9e3779b97f4a7c15;
    std::uint64_t bits = state_;
    bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9;
    bits = (bits ^ (bits >> 27)) * 0x94d049bb133111eb;
    return static_cast<int>((bits >> 32) * static_cast<std::uint64_t>(range) >> 32);
  }

  bool chance(int thousandths) { return below(1000) < thousandths; }

 private:
  std::uint64_t state_;
};
