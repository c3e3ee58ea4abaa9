#pragma once

#include "app/shared/ScreenLayer.h"

// The chest that a chapter's stars open. The arrows lead to the other chapters' chests.
class StarChestLayer : public ScreenLayer {
 public:
  explicit StarChestLayer(int chapter = 0);

 private:
  void show(int chapter);

  int chapter_ = 0;
};
