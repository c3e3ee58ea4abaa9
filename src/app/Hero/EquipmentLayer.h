#pragma once

#include "app/shared/ScreenLayer.h"

// Tells about the piece of equipment that belongs into a servant's slot, and gets it there.
class EquipmentLayer : public ScreenLayer {
 public:
  EquipmentLayer(Record& servant, int slot);
};

// Makes a piece of equipment of its fragments.
class CompoundLayer : public ScreenLayer {
 public:
  explicit CompoundLayer(const std::string& about = "10013");  // the piece's id
};
