#pragma once

#include <functional>
#include <vector>

// Reads the layouts, the tables and the pictures of the first screens and paints the letters of all before
// they are asked for, a little each frame, so that screens open without a hitch.
class ReadAhead {
 public:
  ReadAhead();
  void work(double seconds);  // stops at the first chance after that time
  float done() const;         // the part of it that is read, 0 to 1

 private:
  std::vector<std::function<void()>> jobs_;
  size_t next_ = 0;
  bool begun_ = false;
  bool ready_ = false;
};
