#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Hands an object's events to the listeners of their name, in the order in which these were added. `Event` is
// any record with a `name`. Listeners may add and remove listeners and destroy the dispatcher itself.
template <class Event>
class EventDispatcher {
 public:
  using Handle = unsigned long long;  // 0 is none

  EventDispatcher() = default;
  EventDispatcher(const EventDispatcher&) = delete;
  EventDispatcher& operator=(const EventDispatcher&) = delete;

  Handle addEventListener(std::string_view name, std::function<void(const Event&)> call) {
    listeners_->push_back(std::make_shared<Listener>(++lastHandle_, std::string(name), std::move(call)));
    return lastHandle_;
  }

  // Clears the handle. The listener is not called again, not even by a dispatch that is under way.
  void removeEventListener(Handle& handle) {
    const auto found = std::find_if(listeners_->begin(), listeners_->end(),
                                    [&](const auto& listener) { return listener->handle == handle; });
    handle = 0;
    if (found == listeners_->end()) return;
    const std::shared_ptr<Listener> removed = *found;
    removed->handle = 0;
    listeners_->erase(found);
  }

  // False when a listener has destroyed the dispatcher: its owner must then return without touching itself.
  bool dispatchEvent(const Event& event) {
    const std::weak_ptr<Listeners> self = listeners_;
    const Listeners present = *listeners_;
    for (const auto& listener : present) {
      if (listener->handle == 0 || listener->name != event.name) continue;
      const Running running(*listener);
      listener->call(event);
      if (self.expired()) return false;
    }
    return true;
  }

  // True inside the listeners of that name.
  bool isDispatching(std::string_view name) const {
    return std::any_of(listeners_->begin(), listeners_->end(),
                       [&](const auto& listener) { return listener->running > 0 && listener->name == name; });
  }

 private:
  struct Listener {
    Handle handle;  // 0 once removed
    std::string name;
    std::function<void(const Event&)> call;
    int running = 0;  // calls under way, one inside the other
  };
  struct Running {
    explicit Running(Listener& listener) : listener(listener) { ++listener.running; }
    ~Running() { --listener.running; }
    Listener& listener;
  };
  using Listeners = std::vector<std::shared_ptr<Listener>>;

  std::shared_ptr<Listeners> listeners_ = std::make_shared<Listeners>();
  Handle lastHandle_ = 0;
};
