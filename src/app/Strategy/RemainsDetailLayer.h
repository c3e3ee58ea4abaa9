#pragma once

#include "app/shared/ScreenLayer.h"

// One site of the ruins: the player's team there, or the way to send one.
class RemainsDetailLayer : public ScreenLayer {
 public:
  explicit RemainsDetailLayer(int index);  // 1 to 7

 private:
  void showTeam();
  int amountFound() const;

  int site_;  // id, 101 to 107
};
