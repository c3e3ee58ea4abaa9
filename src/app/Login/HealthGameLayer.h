#pragma once

#include "app/shared/UILayer.h"

// The healthy-gaming advisory over everything else. It fades after some seconds or at a tap.
class HealthGameLayer : public UILayer {
 public:
  HealthGameLayer();
  void onEnter() override;
  void back() override { fade(); }

 private:
  void fade();

  bool fading_ = false;
};
