#pragma once

#include <string>

#include "app/Record.h"
#include "app/ScreenLayer.h"

// The task list with its tabs, achievements and daily tasks.
class TaskLayer : public ScreenLayer {
 public:
  TaskLayer();

 private:
  void show(const std::string& kind);
  void fillRow(Node& row, const Record& task);
};
