#pragma once

#include "app/Role/ChangeNameLayer.h"
#include "app/shared/StoryLayer.h"
#include "config.h"

// Asks a new player for a name; it closes only once there is one. The guide then tells how all began.
class SetNameLayer : public ChangeNameLayer {
 public:
  SetNameLayer() : ChangeNameLayer("GeneralUIall/GeneralUIView_setName", 0) {}

  void back() override {}

 private:
  void named() override {
    if (use_guide) playStory("arrival");
  }
};
