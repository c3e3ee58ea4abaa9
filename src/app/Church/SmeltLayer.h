#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// Smelts six pieces of equipment into another one, or several times as many at once.
class SmeltLayer : public ScreenLayer {
 public:
  SmeltLayer();

 private:
  void show();
  void showMaterials(const std::vector<int>& items);
  void choose(int target);
  void put(int item);
  void takeBack(int item);
  void setPieces(int pieces);
  void smelt();
  int left(int item) const;  // that no slot takes

  int target_ = 1;         // of the table "st_smelt"
  int pieces_ = 1;         // to be made
  int material_ = 0;       // the item that the small buttons add and take away
  std::vector<int> used_;  // one item a slot
};
