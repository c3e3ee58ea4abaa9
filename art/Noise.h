/*
 * Supplies repeatable randomness: a stateful generator, a text hash and stateless noise on a grid,
 * all fixed by their seeds.
 */
#pragma once

#include <cmath>
#include <cstdint>
#include <string>

// Numbers that look random and are the same in every run.
class Random {
 public:
  explicit Random(uint32_t seed) : state_(seed * 2654435761u + 1013904223u) {}
  // From 0 to 1.
  double next() {
    // The shifts carry the state from call to call, so the order of calls matters.
    state_ ^= state_ << 13;
    state_ ^= state_ >> 17;
    state_ ^= state_ << 5;
    // 24 bits over 2^24, so 1 is never reached.
    return (state_ & 0xffffff) / 16777216.0;
  }
  double between(double low, double high) { return low + (high - low) * next(); }

 private:
  uint32_t state_;
};

// FNV-1a; the unsigned cast keeps the hash independent of whether char is signed.
inline uint32_t hashOf(const std::string& text) {
  uint32_t hash = 2166136261u;
  for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
  return hash;
}

// Smooth noise from 0 to 1 over the plane.
inline double noise(double x, double y, uint32_t seed) {
  const auto corner = [seed](int ix, int iy) {
    uint32_t h =
        static_cast<uint32_t>(ix) * 374761393u + static_cast<uint32_t>(iy) * 668265263u + seed * 2246822519u;
    h = (h ^ h >> 13) * 1274126177u;
    return ((h ^ h >> 16) & 0xffff) / 65535.0;
  };
  const double fx = std::floor(x), fy = std::floor(y);
  const int ix = static_cast<int>(fx), iy = static_cast<int>(fy);
  double tx = x - fx, ty = y - fy;
  // Flattens the slope at grid corners to hide creases: 0.25 becomes 0.15625.
  tx = tx * tx * (3 - 2 * tx), ty = ty * ty * (3 - 2 * ty);
  const double top = corner(ix, iy) + (corner(ix + 1, iy) - corner(ix, iy)) * tx;
  const double bottom = corner(ix, iy + 1) + (corner(ix + 1, iy + 1) - corner(ix, iy + 1)) * tx;
  return top + (bottom - top) * ty;
}

// Noise with finer and finer detail, as in clouds and ridges.
inline double cloudNoise(double x, double y, uint32_t seed, int octaves = 5) {
  double sum = 0, weight = 0.5;
  for (int i = 0; i < octaves; ++i, weight /= 2, x = x * 2 + 17.3, y = y * 2 + 9.1)
    sum += weight * noise(x, y, seed + i);
  // Divides by the weights' sum, 0.75 for two octaves; `octaves` must be at least 1.
  return sum / (1 - weight * 2);
}
