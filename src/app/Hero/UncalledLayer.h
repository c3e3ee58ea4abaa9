#pragma once

#include "app/shared/ScreenLayer.h"

// Introduces a servant that the player has not summoned yet, and summons it once its fragments are complete.
class UncalledLayer : public ScreenLayer {
 public:
  explicit UncalledLayer(const std::string& about = "6029");  // the servant's id

 private:
  void showFragments();
  void summon();

  int id_;
};
