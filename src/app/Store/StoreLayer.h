#pragma once

#include "app/shared/ScreenLayer.h"

// The ten stores: each has its own currency and sells three kinds of goods.
class StoreLayer : public ScreenLayer {
 public:
  // The tab of the store that opens first, and perhaps an item whose shelf does.
  explicit StoreLayer(const std::string& about = "CheckBox_store");

  void place() override;

 private:
  void choose(int store, int shelf);
  void show();
  void fillCell(Node& cell, const Record& goods);

  int store_ = 1, shelf_ = 0;
  int chosen_ = 0;   // the goods tapped last
  float aside_ = 0;  // how far the tabs make way for the goods
};
