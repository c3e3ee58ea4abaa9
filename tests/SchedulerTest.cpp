/*
 * Advances schedulers by hand, without a real clock, and counts or orders the calls that come due.
 */
#include "engine/Scheduler.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>

TEST(SchedulerTest, KeepsItsPaceOverUnevenFramesWithoutCatchingUp) {
  Scheduler scheduler;
  int runs = 0;
  scheduler.every(0.1, [&] { ++runs; });
  // 600 frames of 1/60 second are 10 seconds, so 100 runs at 0.1 each; rounding must not lose one.
  for (int frame = 0; frame < 600; ++frame) scheduler.advance(1 / 60.0);
  EXPECT_EQ(runs, 100);

  // Fifty periods pass in one step but bring a single run, and the next is due a full 0.1 later.
  scheduler.advance(5);
  EXPECT_EQ(runs, 101);
  scheduler.advance(0.05);
  EXPECT_EQ(runs, 101);
  scheduler.advance(0.05);
  EXPECT_EQ(runs, 102);
}

TEST(SchedulerTest, SingleCallsRunOnceAfterTheirDelay) {
  Scheduler scheduler;
  std::string order;
  scheduler.once(0, [&] {
    order += 'a';
    // Added during a step, it waits for the next one even with no delay.
    scheduler.once(0, [&] { order += 'c'; });
  });
  scheduler.once(0.3, [&] { order += 'd'; });
  Scheduler::Handle cancelled = scheduler.once(0, [&] { order += 'x'; });
  scheduler.cancel(cancelled);
  // Cancelling also sets the caller's handle to 0.
  EXPECT_EQ(cancelled, 0u);
  scheduler.advance(0.1);
  EXPECT_EQ(order, "a");
  scheduler.advance(0.1);
  EXPECT_EQ(order, "ac");
  for (int i = 0; i < 5; ++i) scheduler.advance(0.1);
  EXPECT_EQ(order, "acd");
}

TEST(SchedulerTest, CallsMayCancelThemselvesAndOthers) {
  Scheduler scheduler;
  int first = 0;
  int second = 0;
  Scheduler::Handle own = 0;
  Scheduler::Handle other = 0;
  // The call goes on using what it holds after it has cancelled itself.
  own = scheduler.every(0.1, [&, held = std::make_shared<int>(7)] {
    scheduler.cancel(own);
    scheduler.cancel(other);
    first += *held;
  });
  other = scheduler.every(0.1, [&] { ++second; });
  for (int i = 0; i < 3; ++i) scheduler.advance(0.1);
  // One run adds 7; a second would make it 14. The other call was due in the same step and must
  // not run any more.
  EXPECT_EQ(first, 7);
  EXPECT_EQ(second, 0);
}
