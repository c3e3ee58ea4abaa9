#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The task list with its tabs, achievements and daily tasks.
class TaskLayer : public ScreenLayer {
 public:
  // The kind of the tasks that show first.
  explicit TaskLayer(const std::string& kind = "achievement");

 private:
  void show();

  std::string kind_;
};
