#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// Lets the player choose a master whose portrait stands for the account.
class RoleHeadIconLayer : public ScreenLayer {
 public:
  RoleHeadIconLayer();

 private:
  void choose(const std::string& icon);
  void confirm();

  std::string chosen_;  // icon id
};
