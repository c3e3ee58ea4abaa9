/*
 * Checks what a dispatcher does when its listeners change it in the middle of a dispatch: removing
 * themselves or others, adding new ones, or destroying it altogether.
 */
#include "engine/EventDispatcher.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>

namespace {

struct Event {
  std::string name;
};

}  // namespace

TEST(EventDispatcherTest, ListenersMayComeAndGoDuringADispatch) {
  EventDispatcher<Event> dispatcher;
  std::string order;
  EventDispatcher<Event>::Handle first = 0;
  EventDispatcher<Event>::Handle second = 0;
  first = dispatcher.addEventListener("a", [&](const Event&) {
    order += '1';
    dispatcher.removeEventListener(first);
    dispatcher.removeEventListener(second);
    dispatcher.addEventListener("a", [&](const Event&) { order += '4'; });
  });
  second = dispatcher.addEventListener("a", [&](const Event&) { order += '2'; });
  dispatcher.addEventListener("a", [&](const Event&) { order += '3'; });
  dispatcher.addEventListener("b", [&](const Event&) { order += 'b'; });
  // The first listener removes itself and the second before the second's turn, so 1 and 3 run. The
  // listener it adds for 4 waits until the next dispatch, which appends 3 and 4.
  EXPECT_TRUE(dispatcher.dispatchEvent({"a"}));
  EXPECT_EQ(order, "13");
  EXPECT_TRUE(dispatcher.dispatchEvent({"a"}));
  EXPECT_EQ(order, "1334");
}

TEST(EventDispatcherTest, AListenerMayDestroyTheDispatcher) {
  auto dispatcher = std::make_unique<EventDispatcher<Event>>();
  int later = 0;
  dispatcher->addEventListener("a", [&](const Event&) { dispatcher.reset(); });
  dispatcher->addEventListener("a", [&](const Event&) { ++later; });
  // False tells the caller that the dispatcher is gone and must not be touched again.
  EXPECT_FALSE(dispatcher->dispatchEvent({"a"}));
  EXPECT_EQ(later, 0);
}
