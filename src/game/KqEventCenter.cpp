/*
 * Keeps a list of handlers, one for each pair of event and target, and calls them in the order of
 * their registration. Both raise and tellChanges go through call, which differs only in whom it
 * picks.
 */
#include "game/KqEventCenter.h"

#include <algorithm>
#include <set>
#include <vector>

#include "game/Record.h"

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

// A handler may end its own registration or that of a later one.
void call(const std::function<bool(const Registration&)>& wanted) {
  // Runs over a copy, since handlers may change the list; those registered meanwhile wait for the
  // next call.
  for (const Registration& known : std::vector<Registration>(registrations())) {
    const bool still = std::any_of(
        registrations().begin(), registrations().end(),
        [&](const Registration& r) { return r.event == known.event && r.target == known.target; });
    // The order matters: an ended registration must not use up its target's one call in
    // tellChanges.
    if (still && wanted(known)) known.handler();
  }
}

}  // namespace

void KqEventCenter::RegisterEvent(KqEvent event, const void* target, std::function<void()> handler) {
  RemoveEvent(event, target);
  registrations().push_back({event, target, std::move(handler)});
}

void KqEventCenter::RemoveEvent(KqEvent event, const void* target) {
  std::erase_if(registrations(),
                [&](const Registration& r) { return r.event == event && r.target == target; });
}

void KqEventCenter::raise(KqEvent event) {
  call([event](const Registration& r) { return r.event == event; });
}

void KqEventCenter::tellChanges() {
  static unsigned long told = 0;
  if (told == changes()) return;
  std::set<const void*> called;
  call([&called](const Registration& r) { return called.insert(r.target).second; });
  told = changes();  // also those that the handlers made while they looked
}
