#pragma once

#include "app/shared/ScreenLayer.h"

// Tells about the piece of equipment that belongs into a servant's slot, and gets it there.
class EquipmentLayer : public ScreenLayer {
 public:
  EquipmentLayer(Record& servant, int slot);
};
