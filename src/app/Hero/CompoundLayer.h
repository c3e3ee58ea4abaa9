#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// Puts a piece of equipment or a treasure together. A row leads from it down to the simplest piece that it
// takes, and the tree shows one step of that way.
class CompoundLayer : public ScreenLayer {
 public:
  explicit CompoundLayer(const std::string& about = "10013");  // the item's id

 private:
  void show();
  void showStep(int item);
  void make();

  std::vector<int> way_;  // on from the shown step it leads through what is lacking now
  size_t step_ = 0;
};
