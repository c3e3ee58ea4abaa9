#pragma once

#include <string>

#include "app/shared/UILayer.h"

// Shown when an error has reached the frame loop: its text, and the way to begin anew.
class BugLayer : public UILayer {
 public:
  explicit BugLayer(const std::string& text = "");
  void back() override {}
};
