#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// Gives the player a new name for diamonds.
class ChangeNameLayer : public ScreenLayer {
 public:
  ChangeNameLayer() : ChangeNameLayer("RoleUIall/RoleUIView_changeName", 200) {}

 protected:
  ChangeNameLayer(const std::string& layout, int price);

 private:
  virtual void named() {}  // once the name is given
  void confirm(int price);
};
