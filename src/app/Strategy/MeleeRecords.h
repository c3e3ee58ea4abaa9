#pragma once

#include "app/shared/ScreenLayer.h"

// The player's fights in the melee, the latest first. Each can be seen again and told of in the chat.
class MeleeRecordLayer : public ScreenLayer {
 public:
  MeleeRecordLayer();
};
