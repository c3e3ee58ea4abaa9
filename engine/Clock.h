#pragma once

#include <chrono>

struct Clock {
  // Seconds with their fraction; never runs backwards, its zero means nothing.
  static double now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  }
};
