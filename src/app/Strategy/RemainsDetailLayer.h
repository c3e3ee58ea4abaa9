#pragma once

#include "app/shared/ScreenLayer.h"

// One site of the ruins: the player's team there, or the way to send one and to look for somebody to rob.
class RemainsDetailLayer : public ScreenLayer {
 public:
  explicit RemainsDetailLayer(int index);  // 1 to 7
  void onExit() override;

 private:
  void show();
  void showTime();
  void showWho(const Record& player, int power);
  void search();
  void rob();

  int site_;                 // id, 101 to 107
  float sinceSearch_ = 1e9;  // seconds since the last one began
};
