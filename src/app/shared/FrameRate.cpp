/*
 * Adds up frames and their durations, and writes the count once a second or more has passed.
 */
#include "app/shared/FrameRate.h"

#include "app/shared/Windows.h"

FrameRate::FrameRate() : Label("", "SIMHEI.TTF", 20) {
  setAnchor({0, 0});
  setDrawingOrder(OrderMessage);
  animate([this](float seconds) {
    ++frames_;
    passed_ += seconds;
    if (passed_ >= 1) {
      setText(std::to_string(frames_));
      frames_ = 0;
      passed_ = 0;
    }
    return true;
  });
}
