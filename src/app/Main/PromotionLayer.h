#pragma once

#include "app/shared/ScreenLayer.h"
#include "engine/Scheduler.h"

// The offer of the day, with the time left for it.
class PromotionLayer : public ScreenLayer {
 public:
  PromotionLayer();
  void onEnter() override;
  void onExit() override;

 private:
  void showTime();
  Scheduler::Handle clock_ = 0;
};
