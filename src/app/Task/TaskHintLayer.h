#pragma once

#include "app/shared/ScreenLayer.h"

// Puts the task that is nearest to its reward before the player.
class TaskHintLayer : public ScreenLayer {
 public:
  TaskHintLayer();

 private:
  void show();
};
