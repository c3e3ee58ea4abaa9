#pragma once

#include "app/ScreenLayer.h"

// Puts the task that is nearest to its reward before the player.
class TaskHintLayer : public ScreenLayer {
 public:
  TaskHintLayer();
};
