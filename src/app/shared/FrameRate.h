#pragma once

#include "engine/nodes/Label.h"

// Counts the frames of every second in the lower left corner.
class FrameRate : public Label {
 public:
  FrameRate();

 private:
  int frames_ = 0;
  float passed_ = 0;  // seconds
};
