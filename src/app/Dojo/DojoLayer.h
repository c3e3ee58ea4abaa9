#pragma once

#include "app/shared/PickServantLayer.h"

// The training dojo: its places, and the medicines that train whoever stands at the chosen one.
class DojoLayer : public ScreenLayer {
 public:
  DojoLayer();

 private:
  void refresh();
  void showPlace(size_t place);
  void useMedicine(size_t number);
  void compound();
  static void playOnce(Node& effect);
  Node& medicine(size_t number) const;

  size_t chosen_ = 0;
};

// Compares a place of the dojo with the next grade and buys it.
class DojoUpgradeLayer : public ScreenLayer {
 public:
  explicit DojoUpgradeLayer(size_t place);
};

// Sends one of the player's servants to a place of the dojo, or calls one back from there.
class DojoPickLayer : public PickServantLayer {
 public:
  explicit DojoPickLayer(size_t place);
};
