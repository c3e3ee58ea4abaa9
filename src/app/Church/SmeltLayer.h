#pragma once

#include <map>

#include "app/shared/ScreenLayer.h"

// Makes one piece of equipment from six others.
class SmeltLayer : public ScreenLayer {
 public:
  SmeltLayer();

 private:
  void choose(int target);
  void showMaterials();
  void put(int item, int by);
  void smelt();
  int count() const;

  int target_ = 1;           // of the table "st_smelt"
  int material_ = 0;         // the item that the small buttons add and take away
  std::map<int, int> used_;  // amounts by items
};
