#pragma once

#include "app/shared/ScreenLayer.h"

// Raises one of the player's holy souls: its level, its stars and the formation technique that it carries.
class SoulGrowthLayer : public ScreenLayer {
 public:
  explicit SoulGrowthLayer(const std::string& about = "7001");  // the soul's id

 private:
  void showAttributes(const Record& soul);
  void showSkill(const Record& soul);
  void showTechnique(const Record& soul);
};
