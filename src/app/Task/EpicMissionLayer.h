#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// The epic missions, one after the other.
class EpicMissionLayer : public ScreenLayer {
 public:
  EpicMissionLayer();

 private:
  void showMission();
  void offerToComplete();

  const Record* mission_ = nullptr;  // the first whose reward is not claimed
};
