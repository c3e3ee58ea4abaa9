#include "engine/Scheduler.h"

#include <iterator>
#include <utility>

namespace {

// Keeps the rounding of summed frame times from putting a call off by a frame.
constexpr double rounding = 1e-6;

}  // namespace

Scheduler& Scheduler::main() {
  static Scheduler scheduler;
  return scheduler;
}

Scheduler::Handle Scheduler::every(double seconds, std::function<void()> call) {
  return add(seconds, seconds, std::move(call));
}

Scheduler::Handle Scheduler::once(double seconds, std::function<void()> call) {
  return add(-1, seconds, std::move(call));
}

Scheduler::Handle Scheduler::add(double interval, double left, std::function<void()> call) {
  entries_.push_back({++lastHandle_, interval, left, std::move(call)});
  return lastHandle_;
}

void Scheduler::cancel(Handle& handle) {
  for (Entry& entry : entries_) {
    if (entry.handle == handle) entry.over = true;
  }
  handle = 0;
}

void Scheduler::advance(double seconds) {
  // Entries go only here, where none of them is running, and all at once after the loop: what their calls
  // hold may itself add or cancel when it is destroyed.
  std::list<Entry> over;
  for (auto entry = entries_.begin(); entry != entries_.end();) {
    const auto next = std::next(entry);
    if (entry->over) over.splice(over.end(), entries_, entry);
    entry = next;
  }
  over.clear();

  const Handle last = lastHandle_;
  for (Entry& entry : entries_) {
    if (entry.handle > last) break;
    if (entry.over) continue;
    entry.left -= seconds;
    if (entry.left > rounding) continue;
    if (entry.interval < 0) {
      entry.over = true;
    } else {
      entry.left += entry.interval;
      if (entry.left <= rounding) entry.left = entry.interval;
    }
    entry.call();
  }
}
