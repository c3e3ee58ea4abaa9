#pragma once

#include <chrono>
#include <ctime>

// The device's clock. Whoever plays the client without waiting stops it and moves it on by hand.
struct Clock {
  // Seconds with their fraction; never runs backwards, its zero means nothing.
  static double now() {
    if (stoppedAt_) return moved_;
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  }
  static std::time_t date() { return stoppedAt_ ? stoppedAt_ + std::time_t(moved_) : std::time(nullptr); }

  static void stop() {
    stoppedAt_ = std::time(nullptr);
    moved_ = 0;
  }
  static void move(double seconds) { moved_ += seconds; }
  static void run() { stoppedAt_ = 0; }

 private:
  static inline std::time_t stoppedAt_ = 0;  // 0 while it runs
  static inline double moved_ = 0;           // seconds since then
};
