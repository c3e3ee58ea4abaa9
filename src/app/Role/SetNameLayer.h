#pragma once

#include "app/Role/ChangeNameLayer.h"

// Asks a new player for a name; it closes only once there is one.
class SetNameLayer : public ChangeNameLayer {
 public:
  SetNameLayer() : ChangeNameLayer("GeneralUIall/GeneralUIView_setName", 0) {}

  void back() override {}
};
