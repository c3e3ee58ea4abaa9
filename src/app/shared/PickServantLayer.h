#pragma once

#include <functional>

#include "app/shared/ScreenLayer.h"

// The player's servants, to choose one of them.
class PickServantLayer : public ScreenLayer {
 public:
  explicit PickServantLayer(std::function<void(int servant)> picked);

 protected:
  Node& row(size_t servant) const;  // by the place among the player's

 private:
  std::function<void(int)> picked_;
};
