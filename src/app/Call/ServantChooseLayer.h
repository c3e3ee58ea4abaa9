#pragma once

#include <functional>
#include <vector>

#include "app/shared/ScreenLayer.h"

// Whom the limited summons calls: one of the best servants.
class ServantChooseLayer : public ScreenLayer {
 public:
  explicit ServantChooseLayer(std::function<void()> done = {});

  static int chosen();

 private:
  void show(int servant);

  std::vector<int> servants_;
  int servant_ = 0;
};
