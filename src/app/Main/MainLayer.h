#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"
#include "engine/Scheduler.h"
#include "game/ServerTime.h"

// The main city, to which the player returns between features.
class MainLayer : public ScreenLayer {
 public:
  MainLayer();

  void onEnter() override;
  void onExit() override;
  void place() override;

 private:
  void showPlayer();
  void showTaskMark();
  void followClock();

  std::string scenery_;  // layout path
  bool winter_ = false;
  Scheduler::Handle clock_ = 0;
};
