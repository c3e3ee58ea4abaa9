/*
 * Runs timed motions as steps of a node, and shapes their course.
 */
#include "engine/Motion.h"

#include <algorithm>

void tween(Node& node, float seconds, std::function<void(float)> show, std::function<void()> done) {
  node.animate([=, passed = 0.0f](float frame) mutable {
    passed += frame;
    show(std::min(passed / seconds, 1.0f));
    if (passed < seconds) return true;
    if (done) done();
    return false;
  });
}

float easeOutBack(float t) {
  // Halfway, at 0.5, this gives 1 - 0.3 + 0.35 = 1.05.
  constexpr float overshoot = 1.4f;
  float left = t - 1;
  return 1 + (overshoot + 1) * left * left * left + overshoot * left * left;
}
