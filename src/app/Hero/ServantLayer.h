#pragma once

#include "app/shared/ScreenLayer.h"

// Looks at one servant of the player and raises it. A panel on each side shows what the tabs and buttons ask
// for.
class ServantLayer : public ScreenLayer {
 public:
  explicit ServantLayer(const std::string& about = "6004");  // the servant's id, perhaps " runes"

 private:
  void turn(int by);  // to another servant
  void show(const std::string& left, const std::string& right);
  void showLeft(const std::string& left);  // a second time goes back to the card
  void showTreasure();
  void refresh();

  int id_;
  std::string left_, right_;  // the places whose panels show
};
