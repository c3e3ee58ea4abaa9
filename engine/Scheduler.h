#pragma once

#include <functional>
#include <list>

// Calls that the frame loop makes after a time, once or again and again. Calls may add and cancel others and
// themselves; what they add waits for the next frame at least.
class Scheduler {
 public:
  using Handle = unsigned long long;  // 0 is none

  static Scheduler& main();  // the one that the frame loop advances

  // Runs at most once a frame: what a long frame has missed is not made up for.
  Handle every(double seconds, std::function<void()> call);
  Handle once(double seconds, std::function<void()> call);
  // Clears the handle; one whose call has run, or none, is fine.
  void cancel(Handle& handle);

  void advance(double seconds);

 private:
  struct Entry {
    Handle handle;    // ascending; later entries lie further back
    double interval;  // seconds; below 0 for a single call
    double left;      // seconds
    std::function<void()> call;
    bool over = false;
  };

  Handle add(double interval, double left, std::function<void()> call);

  std::list<Entry> entries_;
  Handle lastHandle_ = 0;
};
