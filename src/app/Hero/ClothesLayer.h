#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// A servant's wardrobe: outfits to make and to wear.
class ClothesLayer : public ScreenLayer {
 public:
  explicit ClothesLayer(const std::string& about = "6013");  // the servant's id

 private:
  void choose(size_t place);
  void showStates();
  int lookWith(size_t place) const;  // the number of the pictures

  const Record& servant() const;  // an empty one while the player lacks it

  int id_;
  std::vector<const Record*> outfits_;  // rows of the table "st_outfit"; the first is everyone's own
  size_t chosen_ = 0;
};
