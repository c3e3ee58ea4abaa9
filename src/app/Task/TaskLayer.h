#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// The task list with its tabs, achievements and daily tasks.
class TaskLayer : public ScreenLayer {
 public:
  TaskLayer();

 private:
  void show(const std::string& kind);
  void fillRow(Node& row, const Record& task);
};
