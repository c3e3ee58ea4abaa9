#pragma once

#include <string>
#include <vector>

#include "app/shared/ScreenLayer.h"

// The player's items, a kind at a time, and one of them in detail.
class BagLayer : public ScreenLayer {
 public:
  // The word of the tab that opens first, and perhaps the item that it shows in detail.
  explicit BagLayer(const std::string& about = "equipment");

 private:
  void showKind(const std::string& tab);
  void choose(int item);
  void sell();
  void useOrExplain();
  void complete(const Record& fragment);

  std::string tab_;
  int item_ = 0;  // the one in detail; 0 while there is none
};
