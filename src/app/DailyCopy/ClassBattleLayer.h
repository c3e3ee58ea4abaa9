#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// A class's battlefield, in one of four difficulties.
class ClassBattleLayer : public ScreenLayer {
 public:
  explicit ClassBattleLayer(const std::string& career = "1");

 private:
  void choose(int difficulty);

  std::string career_;
  int difficulty_ = 1;
};
