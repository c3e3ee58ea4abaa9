#pragma once

#include "app/shared/ScreenLayer.h"

// Sets a holy soul's next level against what it costs.
class SoulUpgradeLayer : public ScreenLayer {
 public:
  explicit SoulUpgradeLayer(const std::string& about = "7001");  // the soul's id

 private:
  void show(const Record& soul);
};
