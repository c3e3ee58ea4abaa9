#pragma once

#include "app/shared/ScreenLayer.h"

// Raises one holy soul: its level, its stars and the formation technique that it carries.
class SoulGrowthLayer : public ScreenLayer {
 public:
  explicit SoulGrowthLayer(const std::string& about = "7001");  // the soul's id

 private:
  void refresh();
  void showAttributes();
  void showSkill();
  void showTechnique();
  void addStar();

  Record& soul_;
};

// Sets a holy soul's next level against what it costs.
class SoulUpgradeLayer : public ScreenLayer {
 public:
  explicit SoulUpgradeLayer(const std::string& about = "7001");  // the soul's id

 private:
  void refresh();
  void upgrade();

  Record& soul_;
};
