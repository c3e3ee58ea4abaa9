/*
 * Keeps one list of handlers for the whole program and calls those registered for an event when it
 * is raised. Targets serve only as keys compared by address, so an owner has to remove its
 * registration before its handler's captures become invalid.
 */
#include "app/KqEventCenter.h"

#include <algorithm>
#include <vector>

namespace {

struct Registration {
  KqEvent event;
  const void* target;
  std::function<void()> handler;
};

std::vector<Registration>& registrations() {
  static std::vector<Registration> all;
  return all;
}

}  // namespace

void KqEventCenter::RegisterEvent(KqEvent event, const void* target, std::function<void()> handler) {
  // Registering again replaces the earlier handler for the same event and target.
  RemoveEvent(event, target);
  registrations().push_back({event, target, std::move(handler)});
}

void KqEventCenter::RemoveEvent(KqEvent event, const void* target) {
  std::erase_if(registrations(),
                [&](const Registration& r) { return r.event == event && r.target == target; });
}

void KqEventCenter::raise(KqEvent event) {
  // A handler may end its own registration or that of a later one.
  for (const Registration& known : std::vector<Registration>(registrations())) {
    if (known.event != event) continue;
    // Looks in the live list, since the loop runs over a copy; handlers added meanwhile wait for
    // the next raise.
    bool still = std::any_of(registrations().begin(), registrations().end(), [&](const Registration& r) {
      return r.event == event && r.target == known.target;
    });
    if (still) known.handler();
  }
}
