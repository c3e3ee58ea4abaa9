#pragma once

#include "app/shared/ScreenLayer.h"

// The ten stores: each has its own currency and sells three kinds of goods.
class StoreLayer : public ScreenLayer {
 public:
  // The tab of the store that opens first.
  explicit StoreLayer(const std::string& tab = "CheckBox_store");

  void place() override;

 private:
  void showStore(size_t store);
  void showShelf(size_t shelf);
  void showOwned();
  void fillCell(Node& cell, const Record& goods);
  void refresh();

  size_t store_ = 0, shelf_ = 0;
  float aside_ = 0;  // how far the tabs make way for the goods
};
